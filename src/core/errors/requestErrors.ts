import { ApolloError } from '@apollo/client';
import { NetworkError } from '@ledgora/identity';
import { hasStatusCode } from './authErrors';

/** The shop owes Vendrix money and is served again once it has paid. */
export const isPaymentRequiredError = (error: unknown) => hasStatusCode(error, 402);

export function isServerError(error: unknown) {
  const { networkError, statusCode } = (error ?? {}) as Record<string, unknown>;
  const status = networkError ? (networkError as { statusCode?: unknown }).statusCode : statusCode;
  return typeof status === 'number' && status >= 500;
}

const lostConnection = new Set(['Network request failed', 'Network request timed out']);

/** No answer came at all: no connection, a time-out, or the request was given up. */
export function isNetworkError(error: unknown) {
  const failure = (error instanceof ApolloError && error.networkError) || error;
  return (
    failure instanceof NetworkError ||
    (failure as { name?: unknown } | null)?.name === 'AbortError' ||
    (failure instanceof TypeError && lostConnection.has(failure.message))
  );
}
