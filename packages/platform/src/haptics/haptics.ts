export interface HapticFeedback {
  /**
   * Plays the pattern of a code: 0 success, 1 error, 2 selection, 3 tick, 4 edge, 5 barcode read.
   * A phone that cannot vibrate stays still.
   */
  requestHapticFeedback(code: number): void;
}
export declare const HapticFeedbackNativeModule: HapticFeedback;
