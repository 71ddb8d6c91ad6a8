import type { ObservabilityClient } from '@ledgora/observability';
import {
  type AccountKickoutError,
  type AudienceKickoutError,
  safeGetNumberProperty,
  safeGetStringProperty,
} from '../errors';
import type { AnalyticsEventsCoordinator, EventCoordinator, IdentityEvent } from '../events';
import type { Session } from './Session';

const DAY_MS = 24 * 60 * 60 * 1000;

/** Debounces kick-outs: a lost session causes many errors, and the user should see one message. */
export class KickoutEventDebouncer {
  private readonly lastAccountKickout = new WeakMap<Session, number>();
  private readonly lastAudienceKickout = new WeakMap<Session, number>();

  constructor(
    private readonly events: EventCoordinator<IdentityEvent>,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly observabilityClient: ObservabilityClient,
    private readonly kickoutDebounceTimeMs = 7000,
  ) {}

  accountKickout(report: { type: 'accountKickout'; error: AccountKickoutError }) {
    const { account, underlyingError, message } = report.error;
    const token = account.isLoggedIn ? account.identityAccessToken : undefined;
    const ageMs = token ? Date.now() - token.expiryDate.getTime() : 0;

    if (this.isRecent(this.lastAccountKickout.get(account.session)))
      return this.logDebounced('an account', 'accountKickout');
    this.lastAccountKickout.set(account.session, Date.now());
    this.events.emitEvent(report);

    const statusCode = safeGetNumberProperty(underlyingError, 'statusCode');
    const requestId = safeGetStringProperty(underlyingError, 'requestId');
    const response = (underlyingError as { errorResponse?: unknown } | null)?.errorResponse;
    this.analytics.emitEvent({
      type: 'identity_mobile_account_kickout',
      velotraxPayload: { account, errorMessage: message },
      observeLogPayload: {
        status: 'failed',
        message: `Account kickout occurred: ${safeGetStringProperty(response, 'error')}`,
        statusCode,
        requestId,
        tags: ['IdentityClient', 'KickoutEventDebouncer', 'accountKickout'],
      },
    });
    this.analytics.emitEvent({
      type: 'identity_mobile_account_kickout_expired_token_age_days',
      observePayload: {
        value: Math.max(0, Math.floor(ageMs / DAY_MS)),
        attributes: {
          isTokenExpired: token?.isExpired,
          isTokenFound: String(!!token),
          emailVerified: account.userInfo.emailVerified,
        },
      },
    });
  }

  audienceKickout(report: { type: 'audienceTokenKickout'; error: AudienceKickoutError }) {
    const { account, params, reason } = report.error;
    const hasRecent =
      this.isRecent(this.lastAudienceKickout.get(account.session)) ||
      this.isRecent(this.lastAccountKickout.get(account.session));
    if (hasRecent) return this.logDebounced('an audience', 'audienceKickout');
    this.lastAudienceKickout.set(account.session, Date.now());
    this.events.emitEvent(report);
    this.analytics.emitEvent({
      type: 'identity_mobile_shop_kickout',
      velotraxPayload: { account, destination: params.destination, errorMessage: reason },
    });
  }

  private isRecent = (time: number | undefined) =>
    time !== undefined && Date.now() - time < this.kickoutDebounceTimeMs;

  private logDebounced(what: string, operation: string) {
    this.observabilityClient.logger.info({
      tags: ['IdentityClient', 'KickoutEventDebouncer', operation],
      message: `Debounced ${what} kickout event`,
    });
  }
}
