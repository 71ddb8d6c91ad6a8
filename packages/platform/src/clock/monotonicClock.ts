/** Measures durations; changes of the phone's clock don't touch it. */
export const monotonicClock = {
  /** Milliseconds, with fractions, since an unnamed moment. */
  now: () => performance.now(),
};
