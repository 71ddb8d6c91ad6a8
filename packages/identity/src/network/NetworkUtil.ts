import { coerceThrowableToError, type ObservabilityClient } from '@ledgora/observability';
import { http, pause } from '@ledgora/platform';
import { type ErrorResponse, NetworkError, withoutQuery } from '../errors';
import type { AccessToken } from '../tokens';
import {
  BackoffStateTracker,
  DEFAULT_RETRY_BACKOFF_CONFIG,
  delayAt,
  MAX_ALLOWED_RETRIES,
  type RetryBackoffConfig,
} from './backoff';

export interface RequestOptions extends Omit<RequestInit, 'headers' | 'signal'> {
  headers?: Record<string, string>;
  /** Headers that the service accepts only once, so they are created for each attempt. */
  headersForOnce?: () => Promise<Record<string, string>>;
  /** The number of retries, if fewer than usual. */
  maxRetries?: number;
  /** Ignores the failures of other requests, unless the service has answered "too many requests". */
  isUrgent?: boolean;
  /** Aborts the request, or the pause before its retry. */
  signal?: AbortSignal;
}

export interface AnswerPair {
  response: Response;
  body: any;
}

/** Aborts the operation after the timeout. The operation itself then rejects. */
export async function promiseWithWatchdogTimer<Result>(
  operation: Promise<Result>,
  timeoutMs: number,
  controller: AbortController,
): Promise<Result> {
  const timer = setTimeout(
    () => controller.abort(`Request timed out after ${timeoutMs}ms`),
    timeoutMs,
  );
  try {
    return await operation;
  } catch (error) {
    throw coerceThrowableToError(error);
  } finally {
    clearTimeout(timer);
  }
}

const tags = ['IdentityClient', 'NetworkUtil', 'resilientFetch'];

/**
 * Sends requests and retries them. While the service answers with errors all requests wait longer, to spare it. A
 * request without an answer doesn't count, since usually it is the phone that has no connection.
 */
export class NetworkUtil {
  static readonly REQUEST_ID_HEADER = 'x-request-id';
  static readonly REMOTE_RESILIENT_TIMEOUT_IN_MS = 40_000;
  static readonly LOCAL_RESILIENT_TIMEOUT_IN_MS = 80_000;

  readonly defaultHeaders: Record<string, string>;
  private readonly retryConfig: RetryBackoffConfig;
  private readonly backoffTracker: BackoffStateTracker;
  /** Whether the service's last response was "too many requests". */
  private hasTooMany = false;

  constructor(
    private readonly runOnDebugServer: boolean,
    private readonly observabilityClient: ObservabilityClient,
    private readonly refreshTokenFunction: (token: AccessToken) => Promise<AccessToken>,
    userAgent?: string,
    retryConfig: Partial<RetryBackoffConfig> = {},
  ) {
    this.defaultHeaders = userAgent ? { 'User-Agent': userAgent } : {};
    const config = { ...DEFAULT_RETRY_BACKOFF_CONFIG, ...retryConfig };
    if (config.maxRetries > MAX_ALLOWED_RETRIES) {
      observabilityClient.logger.warn({
        tags: ['IdentityClient', 'NetworkUtil', 'config'],
        message: `maxRetries (${config.maxRetries}) exceeds maximum allowed value (${MAX_ALLOWED_RETRIES}). Capping to ${MAX_ALLOWED_RETRIES}.`,
      });
      config.maxRetries = MAX_ALLOWED_RETRIES;
    }
    this.retryConfig = config;
    this.backoffTracker = new BackoffStateTracker(config);
  }

  isServerError = (status: number) => status >= 500 && status <= 599;
  isRateLimitError = (status: number) => status === 429 || status === 430;

  isRetryableClientError = ({ status }: Response, body: ErrorResponse) =>
    this.isRateLimitError(status) || (status === 400 && body?.error === 'temporarily_unavailable');

  /** Whether the service has refused the credentials. */
  isAuthError = (response: Response, body: ErrorResponse) =>
    [400, 401, 403].includes(response.status) && !this.isRetryableClientError(response, body);

  isInvalidAccessTokenError = (response: Response, body: ErrorResponse) =>
    response.status === 401 &&
    !this.isRetryableClientError(response, body) &&
    !!response.headers.get('www-authenticate')?.includes('invalid_token');

  shouldRetry(
    response: Response | undefined,
    body: ErrorResponse,
    attempts: number,
    limit = this.retryConfig.maxRetries,
  ): boolean {
    if (attempts > limit) return false;
    return (
      !response ||
      this.isServerError(response.status) ||
      this.isRetryableClientError(response, body)
    );
  }

  resilientFetch(url: string, { signal, ...options }: RequestOptions = {}): Promise<AnswerPair> {
    const controller = new AbortController();
    const abort = () => controller.abort();
    signal?.addEventListener('abort', abort);
    if (signal?.aborted) abort();
    const timeout = this.runOnDebugServer
      ? NetworkUtil.LOCAL_RESILIENT_TIMEOUT_IN_MS
      : NetworkUtil.REMOTE_RESILIENT_TIMEOUT_IN_MS;
    return promiseWithWatchdogTimer(
      // An attempt without an answer ends by itself, before it is aborted: only then the app knows that the connection
      // is lost, and loads its screens again when it is back.
      this.fetchWithRetries(url, { ...options, timeout: timeout - 1000 }, controller.signal),
      timeout,
      controller,
    ).finally(() => signal?.removeEventListener('abort', abort));
  }

  /** Sends a request with a token. If the service refuses it, refreshes the token and retries once. */
  async resilientFetchWithToken(
    url: string,
    options: RequestOptions,
    token: AccessToken,
  ): Promise<AnswerPair> {
    const send = (bearer: string) =>
      this.resilientFetch(url, {
        ...options,
        headers: { ...options.headers, Authorization: `Bearer ${bearer}` },
      });
    const answer = await send(token.value);
    if (!this.isAuthError(answer.response, answer.body)) return answer;
    return send((await this.refreshTokenFunction(token)).value);
  }

  private async fetchWithRetries(
    url: string,
    {
      headersForOnce,
      maxRetries,
      isUrgent,
      ...options
    }: Omit<RequestOptions, 'signal'> & { timeout: number },
    signal: AbortSignal,
  ): Promise<AnswerPair> {
    let response: Response | undefined;
    let body: AnswerPair['body'];
    let transportError: unknown;
    let isRateLimited = false;

    const goesOn = (attempt: number) =>
      !signal.aborted && this.shouldRetry(response, body, attempt, maxRetries);
    for (let attempt = 0; goesOn(attempt); attempt++) {
      await this.pauseBefore(attempt, isRateLimited, signal, isUrgent);
      const headers = {
        ...this.defaultHeaders,
        ...options.headers,
        ...(await headersForOnce?.()),
      };
      try {
        response = await http.fetch(url, {
          signal,
          credentials: 'omit',
          ...options,
          headers,
        });
        body = await response.json().catch((error) => {
          // Some answers are empty, or a page. One that breaks off is as good as none.
          if (error.name !== 'SyntaxError') throw error;
          return {};
        });
        isRateLimited = this.isRateLimitError(response.status);
        this.recordFetchResult(response, body);
      } catch (error) {
        this.observabilityClient.logger.warn({
          tags,
          message: 'Unable to perform fetch due to network error',
          error,
        });
        transportError = error;
        response = undefined;
        body = undefined;
        isRateLimited = false;
      }
    }
    if (response && body) return { response, body };
    const requestId = response?.headers.get(NetworkUtil.REQUEST_ID_HEADER);
    throw new NetworkError(transportError, withoutQuery(url), requestId);
  }

  private async pauseBefore(
    attempt: number,
    isRateLimited: boolean,
    signal: AbortSignal,
    isUrgent = false,
  ) {
    const shared = isUrgent && !this.hasTooMany ? 0 : this.backoffTracker.getCurrentDelay();
    const own = delayAt(attempt, this.retryConfig);
    const delay = isRateLimited ? this.retryConfig.maxDelayMs : Math.max(shared, own);
    if (delay <= 0) return;
    const level = this.backoffTracker.getBackoffLevel();
    this.observabilityClient.logger.debug({
      tags,
      message:
        `Attempt ${attempt}/${this.retryConfig.maxRetries}, delay ${delay}ms ` +
        `(shared: ${shared}ms, per-attempt: ${own}ms, level: ${level}` +
        `${isRateLimited ? ', rate-limited: using max delay' : ''})`,
    });
    await pause(delay, signal);
  }

  private recordFetchResult(response: Response, body: ErrorResponse) {
    const failed =
      this.isServerError(response.status) || this.isRetryableClientError(response, body);
    this.hasTooMany = this.isRateLimitError(response.status);
    if (failed) this.backoffTracker.recordFailure();
    else this.backoffTracker.recordSuccess();
  }
}

/** Encodes a form. Values aren't escaped: tokens and codes contain no special characters. */
export const convertRequestToParams = (fields: Record<string, string | undefined>): string =>
  Object.entries(fields)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${value}`)
    .join('&');
