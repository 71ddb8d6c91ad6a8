/*
 * Turns each log event into an OpenTelemetry record and emits it at once. The event first passes
 * the interceptors, and then gets the attributes kept in `globals`, which the app updates as its
 * user, screen or consent changes. That object is shared: a change affects the records that
 * follow, not those already emitted.
 */
import { jsonText, type TelemetryAttributes, telemetry } from '@ledgora/platform';
import type { LogHandler, LogHandlerInterceptor } from '../core/contracts';
import type { LogHandlerEvent, Metadata } from '../core/events';
import type {
  CurrentScreen,
  ObservabilityId,
  ObservabilityToken,
  ScreenDimensions,
  UpdateGlobals,
  UserConsent,
  UserType,
} from '../core/globals';
import { intercept } from '../core/interceptors';
import {
  FLAG_LEVEL_ERROR,
  FLAG_LEVEL_INFO,
  FLAG_LEVEL_WARN,
  FLAG_SOURCE_ALL,
  type LogLevel,
} from '../core/levels';
import { buildOpenTelemetryLogAttributes, orientationOf } from './attributes';
import { LogSeverity, type OpenTelemetry } from './OpenTelemetry';

const severities: Record<LogLevel, number> = {
  DEBUG: LogSeverity.Debug,
  INFO: LogSeverity.Info,
  WARN: LogSeverity.Warn,
  ERROR: LogSeverity.Error,
};

/** Sends log events to OpenTelemetry. The app doesn't use it: its log stays on the phone. */
export class OpenTelemetryLogHandler implements LogHandler {
  readonly className = 'OpenTelemetryLogHandler';
  /**
   * Flags joined into one number: all sources, and each level except DEBUG.
   */
  readonly footprint = FLAG_SOURCE_ALL | FLAG_LEVEL_INFO | FLAG_LEVEL_WARN | FLAG_LEVEL_ERROR;
  readonly globals = new OpenTelemetryLogHandlerGlobals();

  constructor(
    private readonly options: {
      openTelemetry: OpenTelemetry;
      interceptors?: readonly LogHandlerInterceptor[];
    },
  ) {}

  handleEvent(received: LogHandlerEvent) {
    return intercept(received, this.options.interceptors ?? [], (event) => {
      // Checked after the interceptors, so the level that they leave in the event decides.
      if (event.level === 'DEBUG') return;
      // The event's own attributes are spread last and win over a global one with the same key.
      return this.options.openTelemetry
        .getLogRecordBuilder()
        .setTimestamp(event.createdTimeMs)
        .setBody(event.message)
        .setAttributes({
          ...telemetry.convertToAttributes(this.globals.defaultAttributes),
          ...buildOpenTelemetryLogAttributes(event),
        })
        .setSeverity(severities[event.level])
        .emit();
    });
  }

  /**
   * Nothing is held back here, so there is nothing to send.
   */
  async flush() {}
}

/**
 * Types that aren't listed are ignored, and setId returns false for them.
 */
const idAttributes: Partial<Record<ObservabilityId['type'], string>> = {
  account: 'account_id',
  organization: 'organization_id',
  shop: 'shopId',
  user: 'user_id',
  device_install: 'device_install_id',
};

/** Adds the app's context to every log record, as attributes. */
class OpenTelemetryLogHandlerGlobals implements UpdateGlobals {
  readonly className = 'OpenTelemetryLogHandlerGlobals';
  readonly defaultAttributes: TelemetryAttributes = {};

  /**
   * Flags don't become attributes, so these four methods change nothing and say so with false.
   */
  setFlag() {
    return false;
  }
  clearFlag() {
    return false;
  }
  addFlags() {
    return false;
  }
  clearFlags() {
    return false;
  }

  setId({ type, value }: ObservabilityId) {
    const key = idAttributes[type];
    // An empty value or 0 removes the attribute, as when the user logs out.
    return key ? this.set(key, value ? String(value) : undefined) : false;
  }

  setCurrentScreen(screen?: CurrentScreen) {
    // A screen without a name counts as no screen. All three attributes are then removed, so the
    // token and parameters of the previous screen can't stay behind.
    const known = screen?.name ? screen : undefined;
    this.set('screen_name', known?.name);
    this.set('screen_token', known?.token);
    this.set('screen_params', known?.params && jsonText(known.params));
    return true;
  }

  setScreenDimensions(size?: ScreenDimensions) {
    this.set('screen_width', size && String(size.width));
    this.set('screen_height', size && String(size.height));
    this.set('screen_orientation', size && orientationOf(size));
    return true;
  }

  setToken({ type, value }: ObservabilityToken) {
    this.set(`${type}_token`, value || undefined);
    return true;
  }

  setOther(other: Metadata) {
    // Uses `filter` and not `some`, which would stop at the first changed entry and leave the rest
    // unset.
    return Object.entries(other).filter(([key, value]) => this.set(key, value)).length > 0;
  }

  setUserType(type?: UserType) {
    this.set('user_type', type);
    return true;
  }

  setUserConsent(consents: readonly UserConsent[]) {
    // No consents means no attribute, rather than the text "[]".
    this.set('user_consents', consents.length > 0 ? jsonText(consents) : undefined);
    return true;
  }

  /** Returns whether the attribute has changed. Undefined removes it. */
  private set(key: string, value: unknown): boolean {
    const before = this.defaultAttributes[key];
    if (value === undefined || value === null) delete this.defaultAttributes[key];
    else this.defaultAttributes[key] = value;
    // Compares by identity, so a new object with equal content counts as a change. Removing a key
    // that was never set returns false.
    return before !== this.defaultAttributes[key];
  }
}
