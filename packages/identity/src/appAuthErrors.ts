/** A failed login in the browser, reduced to fixed values that can be counted. */
export interface CardinalitySafeError {
  stage: string;
  errorDetails: string;
  highLevelError?: HighLevelError;
}

export type HighLevelError =
  | 'userCancelledFlow'
  | 'serverError'
  | 'networkError'
  | 'idTokenValidationFailedError'
  | 'noBrowser';

const UNKNOWN = 'unknown_error';

/** The stages of a login, in the order in which they are searched for. */
export const appAuthErrorStages = [
  'configuration_error',
  'service_configuration_fetch_error',
  'browser_not_found',
  'authentication_failed',
  'authentication_error',
  'token_exchange_failed',
  'end_session_failed',
  'registration_failed',
  'token_refresh_failed',
  'user_info',
  'persistance',
  UNKNOWN,
] as const;

/** The details of a failure, in the order in which they are searched for. */
export const androidAppAuthErrorDetailsList = [
  'Invalid discovery document',
  'User cancelled flow',
  'Flow cancelled programmatically',
  'Network error',
  'Server error',
  'JSON deserialization error',
  'Token response construction error',
  'Invalid registration response',
  'Unable to parse ID Token',
  'Invalid ID Token',
  'invalid_request',
  'unauthorized_client',
  'access_denied',
  'unsupported_response_type',
  'invalid_scope',
  'server_error',
  'temporarily_unavailable',
  'browser_not_found',
  'Failed to convert serviceConfiguration',
  'Failed to fetch configuration',
  'Failed to await fetch configuration',
  'Data intent is null',
  'The end-user or authorization server denied the request',
  'JSON error parsing token response',
] as const;

/** The details whose cause is not the server. */
const highLevelErrors: Record<string, HighLevelError> = {
  'User cancelled flow': 'userCancelledFlow',
  'Flow cancelled programmatically': 'userCancelledFlow',
  'Network error': 'networkError',
  'Failed to convert serviceConfiguration': 'networkError',
  'Failed to fetch configuration': 'networkError',
  'Failed to await fetch configuration': 'networkError',
  'Invalid ID Token': 'idTokenValidationFailedError',
  browser_not_found: 'noBrowser',
};

/** Finds the stage, the detail and the kind of failure in the error of a browser login. */
export function getAppAuthCardinalitySafeError(
  code: string = UNKNOWN,
  message: string = UNKNOWN,
): CardinalitySafeError {
  const isIn = (text: string) => (word: string) => text.toLowerCase().includes(word.toLowerCase());
  const stage = appAuthErrorStages.find(isIn(code)) ?? UNKNOWN;
  const errorDetails =
    stage === 'browser_not_found'
      ? 'browser_not_found'
      : (androidAppAuthErrorDetailsList.find(isIn(message)) ??
        androidAppAuthErrorDetailsList.find(isIn(code)) ??
        UNKNOWN);
  const highLevelError =
    stage === 'configuration_error' || stage === 'persistance'
      ? 'serverError'
      : (highLevelErrors[errorDetails] ?? 'serverError');
  return { stage, errorDetails, highLevelError };
}
