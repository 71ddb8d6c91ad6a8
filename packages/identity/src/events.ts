import type { Account } from './account';
import type {
  AccountKickoutError,
  AudienceKickoutError,
  MfaEnrollmentRequiredError,
} from './errors';
import type { Experiments } from './experiments';
import type { AccessToken, IdentityAccessToken } from './tokens';

export type IdentityEvent =
  | { type: 'login' | 'pinLogin' | 'logout' | 'logout_completed'; account: Account }
  | { type: 'accessTokenRefreshed'; accessToken: AccessToken; account: Account }
  | { type: 'identityTokenRefreshed'; accessToken: IdentityAccessToken; account: Account }
  | { type: 'mfaEnrollmentRequired'; error: MfaEnrollmentRequiredError }
  | { type: 'accountKickout'; error: AccountKickoutError }
  | { type: 'audienceTokenKickout'; error: AudienceKickoutError };

export type AnalyticAttributes = Record<string, string | number | boolean | undefined>;

export interface IdentityAnalyticEvent {
  type: string;
  observePayload?: { attributes?: AnalyticAttributes; value?: number };
  velotraxPayload?: {
    account?: Account;
    errorMessage?: string;
    isSignUp?: boolean;
    signupFunnelUuid?: string;
    destination?: string;
    issuedTokenType?: string;
    duration?: number;
  };
  observeLogPayload?: {
    status: 'success' | 'failed';
    message: string;
    tags: string[];
    errorDetails?: string;
    statusCode?: number;
    requestId?: string;
    metadata?: Record<string, string | boolean>;
  };
}

/** Passes events to all listeners. Those of the first ten seconds are kept for the first listener. */
export class EventCoordinator<Event> {
  private readonly STARTUP_BUFFER_MS = 10_000;
  private readonly creationTime = Date.now();
  private readonly eventListeners = new Set<(event: Event) => void>();
  private readonly eventQueue: Event[] = [];
  private replayedCount = 0;
  private hasReplayedToFirstListener = false;

  private get isStartingUp() {
    return Date.now() - this.creationTime <= this.STARTUP_BUFFER_MS;
  }

  emitEvent(event: Event) {
    if (this.isStartingUp) this.eventQueue.push(event);
    // The kept events are no longer needed, and would keep their accounts in memory.
    else this.eventQueue.length = 0;
    for (const listener of this.eventListeners) listener(event);
  }

  addEventListener(listener: (event: Event) => void): () => void {
    const hadListeners = this.eventListeners.size > 0;
    this.eventListeners.add(listener);
    if (this.isStartingUp && (!this.hasReplayedToFirstListener || hadListeners)) {
      this.hasReplayedToFirstListener = true;
      const missed = this.eventQueue.slice(this.replayedCount);
      this.replayedCount = this.eventQueue.length;
      for (const event of missed) listener(event);
    }
    return () => void this.eventListeners.delete(listener);
  }
}

/** Passes on analytics events, with the current experiments and the type of the token. */
export class AnalyticsEventsCoordinator {
  private readonly events = new EventCoordinator<IdentityAnalyticEvent>();
  private experiments?: Experiments;
  private tokenPrefix = 'unknown';

  setExperiments(experiments: Experiments) {
    this.experiments = experiments;
  }
  setTokenPrefix(prefix: string) {
    this.tokenPrefix = prefix;
  }
  getTokenPrefix = () => this.tokenPrefix;

  emitEvent(event: IdentityAnalyticEvent) {
    event.observePayload ??= {};
    event.observePayload.attributes ??= {};
    const { attributes } = event.observePayload;
    for (const name of this.experiments?.getAllExperimentNames() ?? [])
      attributes[name] = this.experiments?.getExperimentSync(name) ?? 'unknown';
    attributes.tokenPrefix = this.tokenPrefix;
    this.events.emitEvent(event);
  }

  addEventListener = (listener: (event: IdentityAnalyticEvent) => void) =>
    this.events.addEventListener(listener);
}
