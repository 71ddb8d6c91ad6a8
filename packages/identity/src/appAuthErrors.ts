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

const detailsByHighLevelError: Partial<Record<HighLevelError, readonly string[]>> = {
  networkError: [
    'Failed to convert serviceConfiguration',
    'Failed to fetch configuration',
    'Failed to await fetch configuration',
    'Connection error making token request',
    'Network error',
    'network',
    'unable to fetch user info',
  ],
  idTokenValidationFailedError: ['Invalid ID Token', 'id token expired', 'time is more than'],
  userCancelledFlow: [
    'User cancelled flow',
    'Flow cancelled programmatically',
    'userCancelledFlow',
  ],
  noBrowser: ['browser_not_found'],
  serverError: [
    'invalid_request',
    'unauthorized_client',
    'access_denied',
    'unsupported_response_type',
    'invalid_scope',
    'server_error',
    'temporarily_unavailable',
    'invalid_client',
    'unsupported_grant_type',
    'invalid_redirect_uri',
    'Invalid discovery document',
    'Server error',
    'JSON deserialization error',
    'Token response construction error',
    'Invalid registration response',
    'Unable to parse ID Token',
    'non-200 http response',
    'Data intent is null',
    'authorize_result_null',
    UNKNOWN,
    'JSON error parsing token response',
    'Token response invalid',
    'ID Token parsing failed',
    'Issuer mismatch',
    'Audience mismatch',
    'Nonce mismatch',
    'invalid_grant',
    "Discovery document isn't a dictionary",
    'unable to persist account',
    'The end-user or authorization server denied the request',
  ],
};

function highLevelErrorOf(stage: string, details: string): HighLevelError | undefined {
  if (stage === 'configuration_error' || stage === 'persistance') return 'serverError';
  if (stage === 'browser_not_found') return 'noBrowser';
  const entries = Object.entries(detailsByHighLevelError) as [HighLevelError, readonly string[]][];
  return entries.find(([, list]) => list.includes(details))?.[0];
}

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
  return { stage, errorDetails, highLevelError: highLevelErrorOf(stage, errorDetails) };
}
