export interface RetryBackoffConfig {
  /** The first pause. Each further one is twice as long. */
  baseDelayMs: number;
  /** The longest pause, and the one after "too many requests". */
  maxDelayMs: number;
  /** The number of retries after the first attempt. */
  maxRetries: number;
  /** After this time without a failure, the next pause is short again. */
  backoffResetTimeMs: number;
}

export const DEFAULT_RETRY_BACKOFF_CONFIG: RetryBackoffConfig = {
  baseDelayMs: 100,
  maxDelayMs: 10_000,
  maxRetries: 2,
  backoffResetTimeMs: 60_000,
};
export const MAX_ALLOWED_RETRIES = 5;

/** The pause before an attempt: none before the first one, then doubling up to the maximum. */
export const delayAt = (step: number, { baseDelayMs, maxDelayMs }: RetryBackoffConfig) =>
  step <= 0 ? 0 : Math.min(baseDelayMs * 2 ** (step - 1), maxDelayMs);

/** Counts the failures of all requests, so that they all wait longer while the service is failing. */
export class BackoffStateTracker {
  private backoffLevel = 0;
  private lastErrorTime = 0;

  constructor(private readonly config = DEFAULT_RETRY_BACKOFF_CONFIG) {}

  recordFailure() {
    this.backoffLevel += 1;
    this.lastErrorTime = Date.now();
  }

  recordSuccess() {
    this.reset();
  }

  reset() {
    this.backoffLevel = 0;
    this.lastErrorTime = 0;
  }

  shouldResetBackoff = () =>
    this.lastErrorTime > 0 &&
    this.backoffLevel > 0 &&
    Date.now() - this.lastErrorTime >= this.config.backoffResetTimeMs;

  getBackoffLevel(): number {
    if (this.shouldResetBackoff()) this.reset();
    return this.backoffLevel;
  }

  getCurrentDelay = () => delayAt(this.getBackoffLevel(), this.config);
}
