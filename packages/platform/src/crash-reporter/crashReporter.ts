export type CrashMetadata = Record<string, unknown>;

export type CrashBreadcrumbType =
  'error' | 'log' | 'manual' | 'navigation' | 'process' | 'request' | 'state' | 'user';

export interface CrashFeatureFlag {
  name: string;
  variant?: string | null;
}

/** A report that is about to be sent. The code that reports the error can still change it. */
export interface CrashReport {
  severity: 'info' | 'warning' | 'error';
  context?: string;
  groupingHash?: string;
  errors: { errorMessage: string; stacktrace: { lineNumber?: number }[] }[];
  addMetadata(tab: string, values: CrashMetadata): void;
  addMetadata(tab: string, key: string, value: unknown): void;
}

/** The crash-reporting service. What is set here is added to every later report. */
export interface CrashReporter {
  isStarted(): boolean;
  start(options?: { logger?: Record<'debug' | 'info' | 'warn' | 'error', () => void> }): void;
  leaveBreadcrumb(message: string, metadata?: CrashMetadata, type?: CrashBreadcrumbType): void;
  notify(error: Error, onReport?: (report: CrashReport) => void): void;
  addMetadata(tab: string, values: CrashMetadata): void;
  getMetadata(tab: string): CrashMetadata | undefined;
  addFeatureFlag(name: string, variant?: string | null): void;
  addFeatureFlags(flags: CrashFeatureFlag[]): void;
  clearFeatureFlag(name: string): void;
  clearFeatureFlags(): void;
  getUser(): { id?: string };
  setUser(id?: string): void;
}
export declare const crashReporter: CrashReporter;
