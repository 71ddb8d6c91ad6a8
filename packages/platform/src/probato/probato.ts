/** Takes screenshots of the kit's components, one after the other. */
export interface ProbatoModule {
  log(message: string): void;
  getNativeVersion(): Promise<number>;
  /** Takes a screenshot of the native view with this number. */
  capture(tag: number | null): Promise<string>;
}

export interface ProbatoConfiguration {
  /** Which share of the screenshots this phone takes. */
  shardIndex?: number;
  shardCount?: number;
  testFilter?: readonly { suiteName: string; testName: string }[];
}

/** Decides on the phone itself which screenshots are taken, and saves them. */
export interface OnDeviceProbatoModule {
  getTestConfiguration(): Promise<ProbatoConfiguration>;
  screenshotCaptured(
    result: string,
    suiteName: string,
    testName: string,
    durationMs: number,
  ): Promise<void>;
  failedToRenderTest(
    message: string,
    suiteName: string,
    testName: string,
    durationMs: number,
  ): Promise<void>;
  screenshotTestsFinished(): void;
}

/** Both are undefined unless screenshots are being taken, and in every build that customers get. */
export declare const ProbatoNativeModule: ProbatoModule | undefined;
export declare const OnDeviceProbatoNativeModule: OnDeviceProbatoModule | undefined;

/**
 * Passes every uncaught error to `onError` instead of the previous handlers, until the returned
 * function is called.
 */
export declare function takeUncaughtErrors(onError: (error: unknown) => void): () => void;
