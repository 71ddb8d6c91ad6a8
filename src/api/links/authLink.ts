import {
  ApolloLink,
  type FetchResult,
  fromError,
  fromPromise,
  type NextLink,
  Observable,
  type Operation,
} from '@apollo/client';
import {
  type AccessToken,
  AccountKickoutError,
  AudienceKickoutError,
  isMfaEnrollmentRequiredMessage,
} from '@ledgora/identity';
import { isShopWithNoBankingAccessError } from '#core/errors';
import { ADMIN_ACCESS_TOKEN_PREFIX } from '#core/settings';
import type { ClientConfig } from '../clients/clientConfig';
import { type Origin, originOf } from './originLink';

export const FAILSAFE_HEADER = 'X-Vendrix-Clock-Skew-Failsafe';

/** When repeated refusals (403) mean that the user has lost access. */
export interface ConsecutiveForbiddenRequestsKickoutConfig {
  /** The number of refusals in a row that is reported as lost access. */
  threshold: number;
  shouldKickout: boolean;
  /** Counts the refusals of each operation separately. */
  countUniqueRequests: boolean;
  /** Treats a 401 as a rejected token only when the answer says so. */
  onlyKickoutOn401WithWWWAuthenticateHeader: boolean;
}

export const defaultConsecutiveForbiddenRequestsKickoutConfig: ConsecutiveForbiddenRequestsKickoutConfig =
  {
    threshold: 5,
    shouldKickout: true,
    countUniqueRequests: true,
    onlyKickoutOn401WithWWWAuthenticateHeader: false,
  };

type AuthConfig = Pick<ClientConfig, 'getBearerToken' | 'identityClient'>;

export const createAuthLink = (config: AuthConfig) =>
  new IdentityAuthenticationLink(config, {
    threshold: 8,
    shouldKickout: true,
    countUniqueRequests: false,
    onlyKickoutOn401WithWWWAuthenticateHeader: true,
  });

/**
 * Adds the access token to each operation, renews it when it has expired or the server rejects it,
 * and reports when the user has lost access. Operations that need a new token share one renewal.
 */
export class IdentityAuthenticationLink extends ApolloLink {
  readonly #config: AuthConfig;
  readonly #kickout: ConsecutiveForbiddenRequestsKickoutConfig;
  /** Refusals in a row by operation name, or all under one key when they are counted together. */
  readonly #forbidden = new Map<string, number>();
  /** The renewals in flight, one for each login and shop. */
  readonly #tokenRefreshes = new Map<string, Promise<AccessToken>>();

  constructor(config: AuthConfig, kickout = defaultConsecutiveForbiddenRequestsKickoutConfig) {
    super();
    this.#config = config;
    this.#kickout = kickout;
  }

  override request(operation: Operation, forward?: NextLink): Observable<FetchResult> {
    if (!forward) throw new Error('IdentityAuthenticationLink cannot be terminating link');

    return catchError(this.#attempt(operation, this.#currentToken(operation), forward), (error) => {
      if (isTfaError(error)) return this.#reportMissingMfa(error, originOf(operation));
      if (isAuthenticationError(error, this.#kickout.onlyKickoutOn401WithWWWAuthenticateHeader))
        return this.#attempt(operation, this.#refreshedToken(operation), forward);
      return fromError(error);
    });
  }

  async #currentToken(operation: Operation) {
    const token = await this.#config.getBearerToken(originOf(operation));
    return token.isExpired ? this.#refreshedToken(operation) : token;
  }

  #attempt(operation: Operation, token: Promise<AccessToken>, forward: NextLink) {
    const { operationName } = operation;
    return fromPromise(token).flatMap((accessToken) => {
      this.#authorize(operation, accessToken);
      return new Observable<FetchResult>((observer) =>
        forward(operation).subscribe({
          next: (result) => observer.next(result),
          // Counted before the error is passed on, since the renewal that follows reads the count.
          error: (error) => {
            // A user without access to banking stays signed in, however often the app checks.
            if (!isForbiddenError(error) || isShopWithNoBankingAccessError(error))
              this.#forgetForbidden(operationName);
            else if (operationName) this.#countForbidden(operationName);
            observer.error(error);
          },
          complete: () => {
            this.#forgetForbidden();
            observer.complete();
          },
        }),
      );
    });
  }

  #authorize(operation: Operation, token: AccessToken) {
    const { identityClient } = this.#config;
    const { value } = token;
    // The token has expired, but the identity service allows some clock skew. The server gets it, too.
    const skew =
      token.isExpiredWithoutSkew && !token.isExpired
        ? (identityClient.resiliencyClockSkewPoller?.getClockSkewSeconds() ?? 0)
        : 0;
    operation.setContext(({ headers }: { headers?: Record<string, string> }) => {
      const { [FAILSAFE_HEADER]: _, ...others } = headers ?? {};
      return {
        headers: {
          ...others,
          ...(identityClient.isImpersonating() && value.startsWith(ADMIN_ACCESS_TOKEN_PREFIX)
            ? { 'X-Vendrix-Access-Token': value }
            : { Authorization: `Bearer ${value}` }),
          ...(skew > 0 && { [FAILSAFE_HEADER]: String(skew) }),
        },
      };
    });
  }

  async #refreshedToken(operation: Operation) {
    const { operationName } = operation;
    const origin = originOf(operation);
    const count = this.#forbidden.get(this.#counterOf(operationName)) ?? 0;
    if (count >= this.#kickout.threshold) {
      this.#forgetForbidden();
      if (this.#kickout.shouldKickout)
        await this.#reportLostAccess(origin, `${count} consecutive 403 on ${operationName}`);
    }
    const owner = `${origin.sessionId} ${origin.destinationDomain}`;
    const running = this.#tokenRefreshes.get(owner);
    if (running) return running;
    const refresh = this.#refresh(operationName, origin).finally(() =>
      this.#tokenRefreshes.delete(owner),
    );
    this.#tokenRefreshes.set(owner, refresh);
    return refresh;
  }

  async #refresh(operationName: string, origin: Origin) {
    try {
      const token = await this.#config.getBearerToken(origin);
      return await this.#config.identityClient.requestAccessAndUpdateToken(token);
    } catch (error) {
      const kickedOut =
        error instanceof AccountKickoutError || error instanceof AudienceKickoutError;
      this.#forgetForbidden(kickedOut ? undefined : operationName);
      throw error;
    }
  }

  async #reportLostAccess(origin: Origin, reason: string) {
    const token = await this.#config.getBearerToken(origin);
    // This call always rejects, for callers that stop there. Here the renewal still follows.
    await this.#config.identityClient
      .lostAccessToDestinationAndThrow(false, token, reason)
      .catch(() => {});
  }

  #reportMissingMfa(error: unknown, origin: Origin) {
    const report = async () => {
      const token = await this.#config.getBearerToken(origin);
      await this.#config.identityClient.lostAccessToDestinationAndThrow(
        true,
        token,
        'Mfa Enrollment Required',
      );
      throw error;
    };
    return fromPromise<never>(report());
  }

  #counterOf(operationName: string) {
    return this.#kickout.countUniqueRequests ? operationName : 'all';
  }

  #countForbidden(operationName: string) {
    const counter = this.#counterOf(operationName);
    this.#forbidden.set(counter, (this.#forbidden.get(counter) ?? 0) + 1);
  }

  #forgetForbidden(operationName?: string) {
    if (operationName) this.#forbidden.delete(this.#counterOf(operationName));
    else this.#forbidden.clear();
  }
}

/**
 * Continues with the handler's observable when the source fails. Errors of that one reach the
 * observer.
 */
const catchError = (
  source: Observable<FetchResult>,
  handler: (error: unknown) => Observable<FetchResult>,
) =>
  new Observable<FetchResult>((observer) => {
    let subscription = source.subscribe({
      next: (result) => observer.next(result),
      error: (error) => {
        subscription = handler(error).subscribe(observer);
      },
      complete: () => observer.complete(),
    });
    return () => subscription.unsubscribe();
  });

interface FailedAnswer {
  statusCode?: number;
  response?: Response;
  result?: { errors?: unknown } | string;
}

export const doesErrorHaveStatusCode = (
  error: unknown,
): error is FailedAnswer & { statusCode: number } =>
  typeof error === 'object' && error !== null && 'statusCode' in error;

export const typesafe401Error = (error: unknown): error is FailedAnswer & { statusCode: 401 } =>
  doesErrorHaveStatusCode(error) && error.statusCode === 401;

/**
 * Any refusal of access. The function of the same name in `#core/errors` excludes shops without
 * banking.
 */
const isForbiddenError = (error: unknown) =>
  doesErrorHaveStatusCode(error) && error.statusCode === 403;

function isAuthenticationError(error: unknown, strict: boolean) {
  if (!typesafe401Error(error)) return isForbiddenError(error);
  return !strict || !!error.response?.headers.get('www-authenticate')?.includes('invalid_token');
}

/** The user must set up two-step authentication before the store lets them in. */
function isTfaError(error: unknown) {
  if (isMfaEnrollmentRequiredMessage(error)) return true;
  if (!typesafe401Error(error)) return false;
  const errors = typeof error.result === 'object' ? error.result?.errors : undefined;
  return typeof errors === 'string' && errors.includes('[TFA]');
}
