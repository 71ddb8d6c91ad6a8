import { ApolloError } from '@apollo/client';
import {
  AccountKickoutError,
  AppAuthError,
  AudienceKickoutError,
  LoggedOutError,
  MfaEnrollmentRequiredError,
} from '@ledgora/identity';

/** The person gave up an authentication challenge: nothing failed, so nothing is shown. */
export class AuthChallengeCancelledError extends Error {}

/** GraphQL errors carry the failed HTTP answer inside; other errors are judged themselves. */
function failedAnswer(error: unknown) {
  const itself = (error ?? {}) as { networkError?: unknown };
  return (itself.networkError || itself) as { statusCode?: unknown; result?: unknown };
}

export const hasStatusCode = (error: unknown, statusCode: number) =>
  failedAnswer(error).statusCode === statusCode;

export function isUserAuthCancelled(error: unknown): boolean {
  if (error instanceof AuthChallengeCancelledError) return true;
  if (error instanceof AppAuthError) return error.type === 'userCancelledFlow';
  // A challenge that an operation waited for comes back as that operation's failure.
  return error instanceof ApolloError && isUserAuthCancelled(error.networkError);
}

export const isUnauthorizedError = (error: unknown) => hasStatusCode(error, 401);

export const isShopWithNoBankingAccessError = (error: unknown) =>
  hasStatusCode(error, 403) &&
  hasCode((failedAnswer(error).result as ErrorList)?.errors, 'shop_with_no_banking_access');

/** Leaves out shops without banking, which `isForbiddenError` of the API's `authLink.ts` counts, too. */
export const isForbiddenError = (error: unknown) =>
  hasStatusCode(error, 403) && !isShopWithNoBankingAccessError(error);

/** The server did not accept who the person is, or they broke off proving it. */
export const isAuthError = (error: unknown) =>
  isUserAuthCancelled(error) || isUnauthorizedError(error) || isForbiddenError(error);

/** What comes in place of a 401 when no new token is given either. */
const lostAccess = [
  AccountKickoutError,
  AudienceKickoutError,
  LoggedOutError,
  MfaEnrollmentRequiredError,
];

/** The servers have let nobody in, or want to be paid first: they didn't look at what was asked. */
export const isTurnedAway = (error: unknown) =>
  [401, 402, 403].some((statusCode) => hasStatusCode(error, statusCode)) ||
  lostAccess.some((type) => failedAnswer(error) instanceof type);

export const isMissingPermissionError = (error: unknown) =>
  hasCode((error as { graphQLErrors?: unknown } | null)?.graphQLErrors, 'MISSING_PERMISSION');

type ErrorList = { errors?: unknown } | null | undefined;

const hasCode = (errors: unknown, code: string) =>
  Array.isArray(errors) && errors.some((error) => error?.extensions?.code === code);
