export interface RetryBackoffConfig {
  /** The first pause; each further one is twice as long. */
  baseDelayMs: number;
  /** The longest pause, and the one after "too many requests". */
  maxDelayMs: number;
  /** Attempts after the first. */
  maxRetries: number;
  /** After so long without a failure, the pauses begin anew. */
  backoffResetTimeMs: number;
}

export const DEFAULT_RETRY_BACKOFF_CONFIG: RetryBackoffConfig = {
  baseDelayMs: 100,
  maxDelayMs: 10_000,
  maxRetries: 2,
  backoffResetTimeMs: 60_000,
};
export const MAX_ALLOWED_RETRIES = 5;

/** The pause at a step of the backoff: none at 0, then doubling up to the longest. */
export const delayAt = (step: number, { baseDelayMs, maxDelayMs }: RetryBackoffConfig) =>
  step <= 0 ? 0 : Math.min(baseDelayMs * 2 ** (step - 1), maxDelayMs);

/** What all requests know of the service's health, so that a failing service is left alone by all. */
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
