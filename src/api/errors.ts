import { ApolloError } from '@apollo/client';

/** The server wants to be paid before it answers: the shop's plan has lapsed. */
export const isPaymentRequiredError = (error: unknown) => statusCodeOf(error) === 402;

export function isServerError(error: unknown) {
  const statusCode = statusCodeOf(error);
  return typeof statusCode === 'number' && statusCode >= 500;
}

/** No answer came at all: no connection, a time-out, or the request was given up. */
export function isNetworkError(error: unknown) {
  const failure = (error instanceof ApolloError && error.networkError) || error;
  if (!(failure instanceof Error)) return false;
  return (
    failure.constructor.name === 'NetworkError' ||
    failure.name === 'AbortError' ||
    (failure instanceof TypeError && lostConnection.has(failure.message))
  );
}

const lostConnection = new Set(['Network request failed', 'Network request timed out']);

/** GraphQL errors carry the failed HTTP answer inside; others are judged themselves. */
function statusCodeOf(error: unknown): unknown {
  const { networkError, statusCode } = (error ?? {}) as Record<string, unknown>;
  return networkError ? (networkError as Record<string, unknown>).statusCode : statusCode;
}
