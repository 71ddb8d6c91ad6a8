import type { ObservabilityClient } from '@ledgora/observability';
import { appState } from '@ledgora/platform';
import type { IdentityConfig } from '../config';
import type { AnalyticsEventsCoordinator } from '../events';
import { type Experiments, IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT } from '../experiments';
import type { NetworkUtil } from '../network/NetworkUtil';
import type { IdentityStorage } from '../storage';

const CLOCK_SKEW_DEFAULT_POLL_INTERVAL_MS = 60_000;
const CLOCK_SKEW_STORAGE_KEY = 'identityClockSkewSeconds';
const CLOCK_SKEW_FETCHED_AT_STORAGE_KEY = 'identityClockSkewSecondsFetchedAt';
const tags = ['IdentityClient', 'ResiliencyClockSkewPoller'];

export interface ClockSkewSnapshot {
  clockSkewSeconds: number;
  lastFetchedAt?: Date;
  lastFetchSucceeded: boolean;
  lastFetchErrorType?: string;
}

/** The error's class name, for reports. */
export function errorTypeOf(thrown: unknown): string {
  if (typeof thrown !== 'object' || thrown === null) return 'unknown';
  const kind = thrown.constructor?.name ?? 'Object';
  if (kind !== 'Error' && kind !== 'Object') return kind;
  return thrown instanceof Error && thrown.name !== 'Error' ? thrown.name : kind;
}

/** Polls the identity service for the clock skew: for how long an expired token is still valid. */
export class ResiliencyClockSkewPoller {
  private state: ClockSkewSnapshot = { clockSkewSeconds: 0, lastFetchSucceeded: false };
  private etag?: string;
  private inflight?: Promise<ClockSkewSnapshot>;
  private pollSession?: object;
  private pollTimer?: ReturnType<typeof setTimeout>;
  private stopFollowingApp?: () => void;

  constructor(
    private readonly config: IdentityConfig,
    private readonly experiments: Experiments,
    private readonly networkUtil: NetworkUtil,
    private readonly observabilityClient: ObservabilityClient,
    private readonly storage: IdentityStorage,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly pollIntervalMs = CLOCK_SKEW_DEFAULT_POLL_INTERVAL_MS,
  ) {}

  private get isOn() {
    return this.experiments.getExperimentSync(IDENTITY_CLOCK_SKEW_RESILIENCY_EXPERIMENT) === true;
  }

  getEffectiveClockSkewSeconds = () =>
    this.config.clockSkewFailsafeEnabled === true && this.isOn ? this.state.clockSkewSeconds : 0;
  getClockSkewSeconds = () => this.state.clockSkewSeconds;
  getSnapshot = () => this.state;

  refresh(trigger = 'on_demand'): Promise<ClockSkewSnapshot> {
    this.inflight ??= this.fetch(trigger).finally(() => {
      this.inflight = undefined;
    });
    return this.inflight;
  }

  startPolling() {
    if (this.config.clockSkewFailsafeEnabled !== true) return;
    this.stopPolling();
    const session = {};
    this.pollSession = session;
    const poll = () => {
      if (this.pollSession !== session) return;
      void this.refresh('scheduled').then(() => this.pollSession === session && schedule());
    };
    const schedule = () => {
      this.pollTimer = setTimeout(poll, this.pollIntervalMs);
    };
    void this.refresh('scheduled');
    schedule();

    let lastAppState = appState.get();
    this.stopFollowingApp = appState.subscribe((next) => {
      if (next === 'active' && lastAppState !== 'active') void this.refresh('app_foregrounded');
      lastAppState = next;
    });
  }

  stopPolling() {
    this.pollSession = undefined;
    clearTimeout(this.pollTimer);
    this.stopFollowingApp?.();
    this.stopFollowingApp = undefined;
  }

  private async fetch(trigger: string): Promise<ClockSkewSnapshot> {
    if (!this.isOn) return this.state;
    this.emit('forced_refresh', { trigger });
    try {
      const { response, body } = await this.networkUtil.resilientFetch(
        `${this.config.identityUrl}/.well-known/openid-configuration`,
        {
          headers: { Accept: 'application/json', ...(this.etag && { 'If-None-Match': this.etag }) },
        },
      );
      if (response.status === 304) return this.succeeded(this.state.clockSkewSeconds);
      if (!response.ok)
        return this.failed(
          `http_${response.status}`,
          `openid-configuration fetch returned non-2xx: ${response.status}`,
        );
      const skew = body.clock_skew;
      if (!Number.isFinite(skew) || skew < 0)
        return this.failed(
          'invalid_clock_skew',
          'openid-configuration response missing or invalid clock_skew',
        );
      this.etag = response.headers.get('etag') ?? this.etag;
      this.mirror(skew);
      return this.succeeded(skew);
    } catch (error) {
      return this.failed(errorTypeOf(error), 'openid-configuration fetch failed', error);
    }
  }

  private succeeded(clockSkewSeconds: number) {
    this.state = { clockSkewSeconds, lastFetchedAt: new Date(), lastFetchSucceeded: true };
    this.emit('fetch_success');
    return this.state;
  }

  private failed(lastFetchErrorType: string, message: string, error?: unknown) {
    this.observabilityClient.logger.warn({ tags, message, error });
    this.state = { ...this.state, lastFetchSucceeded: false, lastFetchErrorType };
    this.emit('fetch_failure', { error_type: lastFetchErrorType });
    return this.state;
  }

  /** For other processes of the phone; this one never reads it. */
  private mirror(skew: number) {
    const fetchedAt = String(Math.floor(Date.now() / 1000));
    Promise.all([
      this.storage.setItem(CLOCK_SKEW_STORAGE_KEY, String(skew)),
      this.storage.setItem(CLOCK_SKEW_FETCHED_AT_STORAGE_KEY, fetchedAt),
    ]).catch((error) =>
      this.observabilityClient.logger.warn({
        tags,
        message: 'failed to mirror clock_skew to storage',
        error,
      }),
    );
  }

  private emit(what: string, attributes: Record<string, string> = {}) {
    this.analytics.emitEvent({
      type: `TokenProtocol_openid_configuration_${what}`,
      observePayload: { attributes },
    });
  }
}
