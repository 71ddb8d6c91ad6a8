/** Takes pictures of the kit's components, one after the other. */
export interface ProbatoModule {
  log(message: string): void;
  getNativeVersion(): Promise<number>;
  /** The picture of a native view, found by its number. */
  capture(tag: number | null): Promise<string>;
}

export interface ProbatoConfiguration {
  /** Which part of the pictures this phone takes. */
  shardIndex?: number;
  shardCount?: number;
  testFilter?: readonly { suiteName: string; testName: string }[];
}

/** Decides on the phone itself which pictures are taken, and keeps them. */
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

/** Both are absent wherever no pictures are being taken, and in every build that customers get. */
export declare const ProbatoNativeModule: ProbatoModule | undefined;
export declare const OnDeviceProbatoNativeModule: OnDeviceProbatoModule | undefined;

/** Hears of every error that nothing else has caught, instead of those who did before; ends it too. */
export declare function takeUncaughtErrors(onError: (error: unknown) => void): () => void;
