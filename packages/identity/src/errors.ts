import type { Account } from './account';
import {
  type CardinalitySafeError,
  getAppAuthCardinalitySafeError,
  type HighLevelError,
} from './appAuthErrors';
import { IDENTITY_ACCESS_TOKEN_PREFIX } from './settings';
import { type ExchangeParams, IdentityAccessToken } from './tokens';

export const allIdentityLoginErrorTypes = [
  'networkError',
  'userCancelledFlow',
  'idTokenValidationFailedError',
  'serverError',
  'noStoresError',
  'invitePendingError',
  'accountLoggedOut',
  'noBrowser',
  'storeCreationError',
  'storeSetupError',
  'configurationError',
  'loginInProgressError',
] as const;
export type IdentityLoginErrorType = (typeof allIdentityLoginErrorTypes)[number];

export interface ErrorResponse {
  error?: string;
  error_description?: string;
}

function property(value: unknown, key: string): unknown {
  return typeof value === 'object' && value !== null && key in value
    ? (value as Record<string, unknown>)[key]
    : undefined;
}
export function safeGetStringProperty(value: unknown, key: string): string | undefined {
  const found = property(value, key);
  return typeof found === 'string' ? found : undefined;
}
export function safeGetNumberProperty(value: unknown, key: string): number | undefined {
  const found = property(value, key);
  return typeof found === 'number' ? found : undefined;
}

/** Removes the query, which may identify the user or contain a token. */
export const withoutQuery = (url: string) => url.split(/[?#]/)[0] ?? '';

const accessTokens = new RegExp(`${IDENTITY_ACCESS_TOKEN_PREFIX}[\\w.-]+`, 'g');

/** A copy without the user's data and tokens. The value may contain itself. */
function redacted(value: unknown, seen = new Set<unknown>()): unknown {
  if (value instanceof IdentityAccessToken) return 'redacted';
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof Date) return value.toISOString();
  if (seen.has(value)) return undefined;
  const inside = new Set(seen).add(value);
  if (Array.isArray(value)) return value.map((item) => redacted(item, inside));
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [
      key,
      key === 'userInfo' ? 'redacted' : redacted(item, inside),
    ]),
  );
}

/** An error whose JSON form contains neither the user's data nor their tokens. */
class SanitizedError extends Error {
  toJSON(): object {
    const text = JSON.stringify(redacted({ ...this }));
    return JSON.parse(text.replace(accessTokens, `${IDENTITY_ACCESS_TOKEN_PREFIX}xxxxx`));
  }
}

export class NotImplementedError extends Error {}
export class IllegalStateError extends Error {}

export class AppAuthError extends SanitizedError {
  readonly type?: HighLevelError;
  readonly cardinalitySafeError: CardinalitySafeError;
  readonly supportErrorCode: string | null;
  readonly requestId: string | null;

  constructor(
    readonly underlyingError: unknown,
    stage: string,
  ) {
    super(`${underlyingError} : ${stage}`);
    const code = safeGetStringProperty(underlyingError, 'code');
    const message = safeGetStringProperty(underlyingError, 'message');
    this.cardinalitySafeError = getAppAuthCardinalitySafeError(code, message);
    this.type = this.cardinalitySafeError.highLevelError;
    this.supportErrorCode =
      code !== undefined && message !== undefined
        ? `${code}.${message
            .split(' ')
            .map((word) => word[0] ?? '')
            .join('')}`
        : null;
    this.requestId = this.supportErrorCode;
  }
}

export class ServerError extends SanitizedError {
  readonly type = 'serverError';
  readonly observeAnalyticsError: string;
  readonly supportErrorCode: string | null;

  constructor(
    readonly statusCode: number,
    readonly underlyingError: unknown,
    context = '',
    readonly requestId: string | null = null,
  ) {
    super(`${underlyingError} : ${context}`);
    this.observeAnalyticsError = `server_error_${statusCode}`;
    this.supportErrorCode = requestId;
  }
}

export class NetworkError extends SanitizedError {
  readonly type = 'networkError';
  readonly observeAnalyticsError = 'network';
  readonly supportErrorCode: string | null;

  constructor(
    readonly underlyingError: unknown,
    context: string,
    readonly requestId: string | null = null,
  ) {
    super(`${underlyingError} : ${context}`);
    this.supportErrorCode = requestId;
  }
}

export class LoggedOutError extends SanitizedError {
  readonly type = 'accountLoggedOut';
  readonly observeAnalyticsError = 'logged_out';

  constructor() {
    super('Account logged out.');
  }
}

/** The identity service has refused a request. */
class RefusalError extends SanitizedError {
  readonly supportErrorCode: string | null;

  constructor(
    what: string,
    readonly statusCode: number,
    /** Whether the user's credentials were refused. */
    readonly isAuthError: boolean,
    readonly errorResponse: ErrorResponse,
    readonly requestId: string | null,
    readonly observeAnalyticsError: string,
  ) {
    super(
      errorResponse.error_description ??
        `Unknown error while ${what}: ${JSON.stringify(errorResponse)}`,
    );
    this.supportErrorCode = requestId;
  }
}

export class TokenExchangeError extends RefusalError {
  constructor(
    status: number,
    isAuthError: boolean,
    body: ErrorResponse,
    requestId: string | null = null,
  ) {
    const code = `token_exchange_error_${status}`;
    super('token exchange', status, isAuthError, body, requestId, code);
  }
}

export class UserInfoError extends RefusalError {
  constructor(
    status: number,
    isAuthError: boolean,
    requestId: string | null = null,
    body: ErrorResponse = {},
  ) {
    const code = `userinfo_get_error_${status}`;
    super('getting userInfo', status, isAuthError, body, requestId, code);
  }
}

export class DPoPSendError extends RefusalError {
  constructor(
    status: number,
    isAuthError: boolean,
    body: ErrorResponse,
    requestId: string | null = null,
  ) {
    const code = `dpod_key_send_error_${status}`;
    super('sending DPoP key', status, isAuthError, body, requestId, code);
  }
}

export type PINAuthStage = 'loginURLRequest' | 'authorization' | 'tokenExchange';

export class PINAuthError extends RefusalError {
  constructor(
    status: number,
    isAuthError: boolean,
    body: ErrorResponse,
    requestId: string | null = null,
    readonly authStage: PINAuthStage,
  ) {
    const code = `pin_auth_error_${status}`;
    super('performing PIN auth', status, isAuthError, body, requestId, code);
  }
}

const withReason = (message: string, reason?: string) =>
  reason ? `${message}: ${reason}` : message;

export class AudienceKickoutError extends SanitizedError {
  readonly observeAnalyticsError: string;

  constructor(
    readonly account: Account,
    readonly params: ExchangeParams,
    readonly reason?: string,
  ) {
    super(withReason('Audience kickout occured', reason));
    this.observeAnalyticsError = `audience_kickout_${params.audience}`;
  }
}

export class MfaEnrollmentRequiredError extends SanitizedError {
  readonly observeAnalyticsError: string;

  constructor(
    readonly account: Account,
    readonly params: ExchangeParams,
    readonly reason?: string,
  ) {
    super(withReason('MFA enrollment required', reason));
    this.observeAnalyticsError = `mfa_enrollment_required_${params.audience}`;
  }
}

export class AccountKickoutError extends SanitizedError {
  readonly observeAnalyticsError = 'account_kickout';

  constructor(
    readonly account: Account,
    readonly underlyingError: unknown = null,
  ) {
    super('Account kickout occured');
  }
}

export class AccountDeletionError extends SanitizedError {
  readonly observeAnalyticsError = 'account_deletion_error';

  constructor(
    readonly account: Account,
    readonly underlyingError: unknown,
  ) {
    super('Account deletion failed');
  }
}

/** Creates a class of errors whose `type` decides what the user is told. */
const plainError = <Type extends IdentityLoginErrorType>(type: Type, code: string) =>
  class extends SanitizedError {
    readonly type = type;
    readonly observeAnalyticsError = code;

    constructor(
      message: string,
      readonly underlyingError: unknown = message,
    ) {
      super(message);
    }
  };

export class DestinationListError extends plainError('noStoresError', 'no_stores_error') {}
export class InvitePendingError extends plainError('invitePendingError', 'invite_pending_error') {}
export class StoreCreationError extends plainError('storeCreationError', 'store_creation_error') {}
export class StoreSetupError extends plainError('storeSetupError', 'store_setup_error') {}
export class UserCancellationError extends plainError('userCancelledFlow', 'user_cancelled_flow') {}
export class ConfigurationError extends plainError('configurationError', 'configuration_error') {}
export class LoginInProgressError extends plainError(
  'loginInProgressError',
  'login_in_progress_error',
) {}

export class WebviewLoginError extends SanitizedError {
  readonly observeAnalyticsError: string;

  constructor(
    readonly errorStage: string,
    readonly underlyingError: unknown,
  ) {
    super(`Webview login error occured on ${errorStage}`);
    const code = safeGetStringProperty(underlyingError, 'observeAnalyticsError');
    this.observeAnalyticsError = code ? `${errorStage}_${code}` : errorStage;
  }
}

export interface TypeMismatch {
  fieldName: string;
  expectedType: string;
  actualType: string;
}

export class ParseTypeMismatchValidationError extends SanitizedError {
  readonly observeAnalyticsError: string;

  constructor(readonly typeMismatches: readonly TypeMismatch[]) {
    const [first] = typeMismatches;
    super(
      first
        ? `${first.fieldName} (expectedType: ${first.expectedType}, actualType: ${first.actualType})`
        : 'No type mismatches.',
    );
    this.observeAnalyticsError = first
      ? this.message
      : 'Parse type error created without mismatches';
  }
}

export type BiometricStorageErrorKind =
  'notSupported' | 'unableToConfirm' | 'unableToEnable' | 'unableToDisable';

export class BiometricStorageError extends SanitizedError {
  readonly observeAnalyticsError: string;

  constructor(kind: BiometricStorageErrorKind, operation?: 'read' | 'write') {
    const parts = operation ? [kind, operation] : [kind];
    super(`Biometric storage error: ${parts.join(' ')}`);
    this.observeAnalyticsError = `biometric_storage_error_${parts.join('_')}`;
  }
}

export const isMfaEnrollmentRequiredMessage = (value: unknown): boolean =>
  !!safeGetStringProperty(value, 'message')?.includes('MFA enrollment required');

export const getObserveAnalyticsError = (error: unknown): string =>
  safeGetStringProperty(error, 'observeAnalyticsError') ?? 'unknown_error';
