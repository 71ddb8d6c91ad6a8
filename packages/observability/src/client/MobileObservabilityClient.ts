/*
 * Gives the app one object for logging, metrics, analytics and tracing, and passes context changes
 * on to sinks. Each service slot starts with a no-op service, which a bind method replaces once;
 * start then collects the globals of the services' handlers as sinks and starts the services. Bind
 * before start, since a service bound later is neither started nor asked for its handlers'
 * globals. Context changes aren't stored here, so a sink receives just those made after it was
 * added.
 */
import { jsonText } from '@ledgora/platform';
import type {
  AnalyticsService,
  LoggerService,
  MeterService,
  ObservabilityClient,
  TracerService,
} from '../core/contracts';
import type { UpdateGlobals } from '../core/globals';
import {
  NoOpAnalyticsService,
  NoOpLoggerService,
  NoOpMeterService,
  NoOpTracerService,
} from '../core/noOp';
import { AnalyticsEventPayloadTypeIdentifier } from '../jorv/payloadNames';

const tags = ['MobileObservabilityClient'];

/**
 * Receives everything that the app logs and measures, and its context. Until the app has bound its
 * services and started the client, all of it is dropped.
 */
export class MobileObservabilityClient implements ObservabilityClient {
  readonly className = 'MobileObservabilityClient';
  /**
   * Set at the end of start, so that a second call adds no sink twice.
   */
  private started = false;
  private _globals: UpdateGlobals[] = [];
  /**
   * The no-op services spare callers a null check, and they also mark a slot as free for isFree.
   */
  private _logger: LoggerService = NoOpLoggerService.Instance();
  private _meter: MeterService = NoOpMeterService.Instance();
  private _analytics: AnalyticsService = NoOpAnalyticsService.Instance();
  private _tracer: TracerService = NoOpTracerService.Instance();

  /**
   * The arrow functions keep their client even when a setter is detached from this object. The
   * sinks are looked up at each call, so code can hold on to this object before any are bound.
   */
  readonly globals: UpdateGlobals = {
    className: 'MobileObservabilityClientGlobals',
    setFlag: (flag) => this.dispatchGlobal('setFlag', flag),
    clearFlag: (flag) => this.dispatchGlobal('clearFlag', flag),
    addFlags: (flags) => this.dispatchGlobal('addFlags', flags),
    clearFlags: (type) => this.dispatchGlobal('clearFlags', type),
    setCurrentScreen: (screen) => this.dispatchGlobal('setCurrentScreen', screen),
    setScreenDimensions: (size) => this.dispatchGlobal('setScreenDimensions', size),
    setId: (id) => this.dispatchGlobal('setId', id),
    setToken: (token) => this.dispatchGlobal('setToken', token),
    setOther: (other) => this.dispatchGlobal('setOther', other),
    setUserType: (type) => this.dispatchGlobal('setUserType', type),
    setUserConsent: (consents) => this.dispatchGlobal('setUserConsent', consents),
  };

  /**
   * Returns the service bound at this moment. Code that keeps the result from before bindLogger
   * goes on using the no-op logger.
   */
  get logger() {
    return this._logger;
  }
  get meter() {
    return this._meter;
  }
  get analytics() {
    return this._analytics;
  }
  get tracer() {
    return this._tracer;
  }

  /**
   * This order is also the order in which services are started and flushed. The array is built
   * anew at each access, so it reflects the latest bindings.
   */
  private get services() {
    return [this._logger, this._meter, this._analytics, this._tracer];
  }

  bindLogger(logger: LoggerService) {
    if (this.isFree('Logger', this._logger, NoOpLoggerService.Instance())) this._logger = logger;
    return this;
  }

  bindMeter(meter: MeterService) {
    if (this.isFree('Meter', this._meter, NoOpMeterService.Instance())) this._meter = meter;
    return this;
  }

  bindAnalytics(analytics: AnalyticsService) {
    if (this.isFree('Analytics', this._analytics, NoOpAnalyticsService.Instance()))
      this._analytics = analytics;
    return this;
  }

  bindTracer(tracer: TracerService) {
    if (this.isFree('Tracer', this._tracer, NoOpTracerService.Instance())) this._tracer = tracer;
    return this;
  }

  /**
   * Appends without looking for duplicates: a sink that is bound twice receives each change twice.
   */
  bindGlobals(sinks: readonly UpdateGlobals[]) {
    this._globals.push(...sinks);
    return this;
  }

  start() {
    if (this.started) {
      this._logger.warn({ tags, message: 'Observability client already started' });
      return;
    }
    // Comes before the services start, so that a context change made while they start already
    // reaches their handlers.
    this.wireGlobals();
    for (const service of this.services) service.start();
    this._logger.info({ tags, message: '🚀 Observability client started' });
    this.started = true;
  }

  flush() {
    for (const service of this.services) service.flush();
  }

  /**
   * Covers logs, metrics and analytics; the tracer gets no diagnostic span.
   */
  sendDiagnostics() {
    this.sendLoggerDiagnostics();
    this.sendMeterDiagnostics();
    this.sendAnalyticsDiagnostics();
  }

  sendLoggerDiagnostics() {
    // Built once, so the four lines carry the same random number and can be matched with each
    // other.
    const line = { tags: [this.className, 'Diagnostics'], metadata: sample() };
    this._logger.info({ ...line, message: 'Diagnostic INFO message' });
    this._logger.debug({ ...line, message: 'Diagnostic DEBUG message' });
    this._logger.warn({ ...line, message: 'Diagnostic WARN message' });
    this._logger.error({ ...line, message: 'Diagnostic ERROR message' });
  }

  sendMeterDiagnostics() {
    const attributes = { number: Math.random(), string: 'This is a string', boolean: true };
    const name = 'observability_diagnostics';
    this._meter.add({ name: `${name}_add`, value: Math.random() * 100, attributes });
    this._meter.increment({ name: `${name}_increment`, attributes });
    this._meter.recordHistogram({ name: `${name}_histogram`, value: 1, attributes });
    this._meter.recordGauge({ name: `${name}_gauge`, value: 1, attributes });
  }

  sendAnalyticsDiagnostics() {
    // One sample serves all three calls: track gets its fields at the top level, and the screen
    // view gets it as parameters and, like the interaction, as text.
    const data = sample();
    this._analytics.track({
      [AnalyticsEventPayloadTypeIdentifier]: `vendrix.event.${this.className}Diagnostics`,
      ...data,
    });
    const moment = { screenName: this.className, eventDetailsSensitive: jsonText(data) };
    this._analytics.trackScreenView({
      ...moment,
      routeId: 'diagnostics_screen',
      screenParams: data,
    });
    this._analytics.trackUserInteraction({
      ...moment,
      componentType: 'Button',
      interactionType: 'Click',
      trackingName: 'diagnostics_button',
      componentValue: 'Click me',
      xCoordinate: 100,
      yCoordinate: 200,
    });
  }

  /** Passes a change to every sink and ignores their results. */
  private dispatchGlobal<Setter extends Exclude<keyof UpdateGlobals, 'className'>>(
    setter: Setter,
    ...values: Parameters<UpdateGlobals[Setter]>
  ): undefined {
    // The cast is needed because TypeScript can't match the values to a setter chosen at run time.
    // Using apply keeps the sink as `this`, which class-based sinks such as InMemoryUpdateGlobals
    // rely on.
    for (const sink of this._globals)
      (sink[setter] as (...values: unknown[]) => unknown).apply(sink, values);
  }

  private wireGlobals() {
    for (const { startOptions } of this.services)
      this.bindGlobals(startOptions.handlers.map((handler) => handler.globals));
  }

  /** Each service can be bound only once. A second attempt logs a warning. */
  private isFree(slot: string, bound: { className: string }, noOp: { className: string }): boolean {
    // Compares class names, not instances. With InternalLogger bound, even an attempt to bind the
    // no-op logger is refused, and the warning goes to the InternalLogger.
    if (bound.className === noOp.className) return true;
    this._logger.warn({ tags, message: `${slot} with ${bound.className} already bound` });
    return false;
  }
}

function sample() {
  return {
    number: Math.random(),
    string: 'This is a string',
    boolean: true,
    array: ['abc', 123, 4.56, true, false, { foo: 'bar' }],
    object: { foo: 'abc', bar: 123 },
  };
}
