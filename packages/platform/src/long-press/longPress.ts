export interface LongPressTimeout {
  /** Milliseconds, from the system's accessibility settings. */
  getDeviceLongPressTimeout(): Promise<number>;
}
export declare const LongPressTimeoutNativeModule: LongPressTimeout;
