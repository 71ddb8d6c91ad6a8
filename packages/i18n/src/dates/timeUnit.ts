/** Milliseconds per unit. */
export enum TimeUnit {
  Second = 1000,
  Minute = 60 * Second,
  Hour = 60 * Minute,
  Day = 24 * Hour,
  Week = 7 * Day,
  /** A year counts without leap days. */
  Year = 365 * Day,
}
