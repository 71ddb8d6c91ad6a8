/*
 * Implements the observability interfaces with objects that discard what they are given, so that
 * callers can log, measure and trace without checking whether anything is listening. The client
 * hands out one service for each concern, and the logger, meter, analytics and tracer services
 * forward to a matching inner object whose methods are empty. Each class is shared through its
 * static Instance, a function that has to be called to get the object.
 */
import {
  type Analytics,
  type AnalyticsService,
  type Count,
  type Logger,
  type LoggerService,
  type LogLine,
  type LogLineWithError,
  type Measurement,
  type Meter,
  type MeterService,
  type ObservabilityClient,
  ObservabilityEnvironment,
  type SpanEnd,
  type SpanEvent,
  type SpanStart,
  type Tracer,
  type TracerService,
  type TrackedInteraction,
  type TrackedScreenView,
} from './contracts';
import type { Application, Metadata } from './events';
import type { UpdateGlobals } from './globals';
import { once } from './once';

/**
 * The text fields hold "unknown" rather than undefined, so code that reads the start options
 * before a real application is known still finds strings.
 */
const unknownApplication: Application = {
  name: 'unknown',
  version: 'unknown',
  useragent: 'unknown',
  os: 'unknown',
  osVersion: 'unknown',
  buildType: 'development',
  buildVersion: '0.0.0',
  buildNumber: 0,
  buildIdentifier: 'unknown',
  bundleIdentifier: 'unknown',
  deviceManufacturer: 'unknown',
  deviceModel: 'unknown',
  deviceLocale: 'unknown',
  nativeCommitHash: 'unknown',
  jsCommitHash: 'unknown',
  extras: {},
};

/**
 * Shared by the meter, analytics and tracer services, so a change to this object shows in all
 * three. The environment is read while the module loads, which is why ObservabilityEnvironment is
 * imported as a value and not as a type.
 */
const startOptions = {
  environment: ObservabilityEnvironment.Development,
  application: unknownApplication,
  devOptions: { handlersDisabled: true },
  handlers: [],
};

export class NoOpLogger implements Logger {
  /**
   * The arrow function puts off construction until the first call of Instance(), and once then
   * keeps the object. Loading the module therefore creates no instances, and the classes can refer
   * to each other whatever their order here.
   */
  static readonly Instance = once(() => new NoOpLogger());
  debug(_line: LogLine) {}
  error(_line: LogLineWithError) {}
  info(_line: LogLine) {}
  warn(_line: LogLineWithError) {}
}

export class NoOpLoggerService implements LoggerService {
  static readonly Instance = once(() => new NoOpLoggerService());
  readonly className = 'NoOpLoggerService';
  /**
   * Copies the shared options and replaces devOptions as a whole, because the spread is shallow.
   * That is why handlersDisabled is repeated beside the empty tag list.
   */
  readonly startOptions = { ...startOptions, devOptions: { handlersDisabled: true, tags: [] } };
  debug(line: LogLine) {
    NoOpLogger.Instance().debug(line);
  }
  error(line: LogLineWithError) {
    NoOpLogger.Instance().error(line);
  }
  info(line: LogLine) {
    NoOpLogger.Instance().info(line);
  }
  warn(line: LogLineWithError) {
    NoOpLogger.Instance().warn(line);
  }
  start() {}
  flush() {}
}

export class NoOpMeter implements Meter {
  static readonly Instance = once(() => new NoOpMeter());
  increment(_count: Count) {}
  add(_measurement: Measurement) {}
  recordHistogram(_measurement: Measurement) {}
  recordGauge(_measurement: Measurement) {}
}

export class NoOpMeterService implements MeterService {
  static readonly Instance = once(() => new NoOpMeterService());
  readonly className = 'NoOpMeterService';
  readonly startOptions = startOptions;
  increment(count: Count) {
    NoOpMeter.Instance().increment(count);
  }
  add(measurement: Measurement) {
    NoOpMeter.Instance().add(measurement);
  }
  recordHistogram(measurement: Measurement) {
    NoOpMeter.Instance().recordHistogram(measurement);
  }
  recordGauge(measurement: Measurement) {
    NoOpMeter.Instance().recordGauge(measurement);
  }
  start() {}
  flush() {}
}

export class NoOpAnalytics implements Analytics {
  static readonly Instance = once(() => new NoOpAnalytics());
  track(_payload: Metadata) {}
  trackScreenView(_view: TrackedScreenView) {}
  trackUserInteraction(_interaction: TrackedInteraction) {}
}

export class NoOpAnalyticsService implements AnalyticsService {
  static readonly Instance = once(() => new NoOpAnalyticsService());
  readonly className = 'NoOpAnalyticsService';
  readonly startOptions = startOptions;
  track(payload: Metadata) {
    NoOpAnalytics.Instance().track(payload);
  }
  trackScreenView(view: TrackedScreenView) {
    NoOpAnalytics.Instance().trackScreenView(view);
  }
  trackUserInteraction(interaction: TrackedInteraction) {
    NoOpAnalytics.Instance().trackUserInteraction(interaction);
  }
  start() {}
  flush() {}
}

export class NoOpTracer implements Tracer {
  static readonly Instance = once(() => new NoOpTracer());
  /**
   * Returns a promise that is already resolved, so callers that await a span carry on without
   * waiting for a tracer.
   */
  startSpan(_span: SpanStart) {
    return Promise.resolve('');
  }
  addEvent(_event: SpanEvent) {}
  endSpan(_span: SpanEnd) {}
}

export class NoOpTracerService implements TracerService {
  static readonly Instance = once(() => new NoOpTracerService());
  readonly className = 'NoOpTracerService';
  readonly startOptions = startOptions;
  startSpan(span: SpanStart) {
    return NoOpTracer.Instance().startSpan(span);
  }
  addEvent(event: SpanEvent) {
    NoOpTracer.Instance().addEvent(event);
  }
  endSpan(span: SpanEnd) {
    NoOpTracer.Instance().endSpan(span);
  }
  start() {}
  flush() {}
}

export class NoOpUpdateGlobals implements UpdateGlobals {
  static readonly Instance = once(() => new NoOpUpdateGlobals());
  readonly className = 'NoOpUpdateGlobals';
  /**
   * The setters report neither true nor false, as there is no state that could change. The
   * explicit return type matters: for an empty body TypeScript would otherwise infer void instead
   * of undefined.
   */
  setFlag(): undefined {}
  clearFlag(): undefined {}
  addFlags(): undefined {}
  clearFlags(): undefined {}
  setCurrentScreen(): undefined {}
  setScreenDimensions(): undefined {}
  setId(): undefined {}
  setToken(): undefined {}
  setOther(): undefined {}
  setUserType(): undefined {}
  setUserConsent(): undefined {}
}

export class NoOpObservabilityClient implements ObservabilityClient {
  static readonly Instance = once(() => new NoOpObservabilityClient());
  readonly className = 'NoOpObservabilityClient';
  /**
   * These fields are filled when the client is first requested, and hold the same objects that the
   * services' own Instance() calls return.
   */
  readonly logger = NoOpLoggerService.Instance();
  readonly meter = NoOpMeterService.Instance();
  readonly analytics = NoOpAnalyticsService.Instance();
  readonly tracer = NoOpTracerService.Instance();
  readonly globals = NoOpUpdateGlobals.Instance();
  /**
   * Binding has nothing to attach to, so it returns the same client instead of a new one. Calls
   * can still be chained, and binding repeatedly allocates nothing.
   */
  bindLogger() {
    return this;
  }
  bindMeter() {
    return this;
  }
  bindAnalytics() {
    return this;
  }
  bindTracer() {
    return this;
  }
  bindGlobals() {
    return this;
  }
  sendDiagnostics() {}
  start() {}
  flush() {}
}
