/** Measures durations, whatever happens to the phone's clock. */
export const monotonicClock = {
  /** Milliseconds, with fractions, since an arbitrary moment. */
  now: () => performance.now(),
};
