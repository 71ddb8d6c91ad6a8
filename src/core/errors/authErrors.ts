import { ApolloError } from '@apollo/client';
import {
  AccountKickoutError,
  AppAuthError,
  AudienceKickoutError,
  LoggedOutError,
  MfaEnrollmentRequiredError,
} from '@ledgora/identity';

/** The user has cancelled an authentication challenge. That isn't a failure, so nothing is shown. */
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

/** The server has rejected the authentication, or the user has cancelled it. */
export const isAuthError = (error: unknown) =>
  isUserAuthCancelled(error) || isUnauthorizedError(error) || isForbiddenError(error);

/** The servers deny access until the user has set up two-step authentication. */
export const isTfaSetupRequired = (error: unknown) =>
  failedAnswer(error) instanceof MfaEnrollmentRequiredError;

/** What comes in place of a 401 when no new token is given either. */
const lostAccess = [
  AccountKickoutError,
  AudienceKickoutError,
  LoggedOutError,
  MfaEnrollmentRequiredError,
];

/** The user has been logged out, or has to set up two-step authentication. A dialog tells them. */
export const hasLostAccess = (error: unknown): boolean =>
  lostAccess.some((type) => failedAnswer(error) instanceof type);

/** GraphQL error codes for a missing permission or authentication. */
const accessCodes: unknown[] = [
  'MISSING_PERMISSION',
  'STALE_AUTHENTICATION',
  'MULTI_FACTOR_AUTH_NEEDED',
  'MISSING_PUSH_CODE',
];

/** The servers have denied access (such as by 401, 402 or 403), and so haven't processed the request. */
export function isAccessDenied(error: unknown): boolean {
  const errors = graphQLErrorsOf(error);
  return (
    [401, 402, 403].some((statusCode) => hasStatusCode(error, statusCode)) ||
    hasLostAccess(error) ||
    // With any other error among them, the request may have been processed.
    (Array.isArray(errors) &&
      errors.length > 0 &&
      errors.every((each) => accessCodes.includes(each?.extensions?.code)))
  );
}

/** Whether the bank couldn't read a part of an answer. What the user may not see isn't one. */
export const hasGaps = (errors: readonly unknown[] = []) =>
  errors.length > 0 && !isAccessDenied({ graphQLErrors: errors });

export const isMissingPermissionError = (error: unknown) =>
  hasCode(graphQLErrorsOf(error), 'MISSING_PERMISSION');

const graphQLErrorsOf = (error: unknown) =>
  (error as { graphQLErrors?: unknown } | null | undefined)?.graphQLErrors;

type ErrorList = { errors?: unknown } | null | undefined;

const hasCode = (errors: unknown, code: string) =>
  Array.isArray(errors) && errors.some((error) => error?.extensions?.code === code);
