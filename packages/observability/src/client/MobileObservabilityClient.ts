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
 * Whatever the app logs, measures or says about its context goes through here. Until the app binds
 * its services and starts the client, all of it is dropped.
 */
export class MobileObservabilityClient implements ObservabilityClient {
  readonly className = 'MobileObservabilityClient';
  #started = false;
  #sinks: UpdateGlobals[] = [];
  #logger: LoggerService = NoOpLoggerService.Instance();
  #meter: MeterService = NoOpMeterService.Instance();
  #analytics: AnalyticsService = NoOpAnalyticsService.Instance();
  #tracer: TracerService = NoOpTracerService.Instance();

  readonly globals: UpdateGlobals = {
    className: 'MobileObservabilityClientGlobals',
    setFlag: (flag) => this.#dispatch((sink) => sink.setFlag(flag)),
    clearFlag: (flag) => this.#dispatch((sink) => sink.clearFlag(flag)),
    addFlags: (flags) => this.#dispatch((sink) => sink.addFlags(flags)),
    clearFlags: (type) => this.#dispatch((sink) => sink.clearFlags(type)),
    setCurrentScreen: (screen) => this.#dispatch((sink) => sink.setCurrentScreen(screen)),
    setScreenDimensions: (size) => this.#dispatch((sink) => sink.setScreenDimensions(size)),
    setId: (id) => this.#dispatch((sink) => sink.setId(id)),
    setToken: (token) => this.#dispatch((sink) => sink.setToken(token)),
    setOther: (other) => this.#dispatch((sink) => sink.setOther(other)),
    setUserType: (type) => this.#dispatch((sink) => sink.setUserType(type)),
    setUserConsent: (consents) => this.#dispatch((sink) => sink.setUserConsent(consents)),
  };

  get logger() {
    return this.#logger;
  }
  get meter() {
    return this.#meter;
  }
  get analytics() {
    return this.#analytics;
  }
  get tracer() {
    return this.#tracer;
  }

  bindLogger(logger: LoggerService) {
    if (this.#isFree('Logger', this.#logger, NoOpLoggerService.Instance())) this.#logger = logger;
    return this;
  }

  bindMeter(meter: MeterService) {
    if (this.#isFree('Meter', this.#meter, NoOpMeterService.Instance())) this.#meter = meter;
    return this;
  }

  bindAnalytics(analytics: AnalyticsService) {
    if (this.#isFree('Analytics', this.#analytics, NoOpAnalyticsService.Instance()))
      this.#analytics = analytics;
    return this;
  }

  bindTracer(tracer: TracerService) {
    if (this.#isFree('Tracer', this.#tracer, NoOpTracerService.Instance())) this.#tracer = tracer;
    return this;
  }

  bindGlobals(sinks: readonly UpdateGlobals[]) {
    this.#sinks.push(...sinks);
    return this;
  }

  start() {
    if (this.#started) {
      this.#logger.warn({ tags, message: 'Observability client already started' });
      return;
    }
    const services = [this.#logger, this.#meter, this.#analytics, this.#tracer];
    for (const service of services)
      this.bindGlobals(service.startOptions.handlers.map((handler) => handler.globals));
    for (const service of services) service.start();
    this.#logger.info({ tags, message: '🚀 Observability client started' });
    this.#started = true;
  }

  flush() {
    for (const service of [this.#logger, this.#meter, this.#analytics, this.#tracer])
      service.flush();
  }

  sendDiagnostics() {
    this.#sendLoggerDiagnostics();
    this.#sendMeterDiagnostics();
    this.#sendAnalyticsDiagnostics();
  }

  #sendLoggerDiagnostics() {
    const line = { tags: [this.className, 'Diagnostics'], metadata: sample() };
    this.#logger.info({ ...line, message: 'Diagnostic INFO message' });
    this.#logger.debug({ ...line, message: 'Diagnostic DEBUG message' });
    this.#logger.warn({ ...line, message: 'Diagnostic WARN message' });
    this.#logger.error({ ...line, message: 'Diagnostic ERROR message' });
  }

  #sendMeterDiagnostics() {
    const attributes = { number: Math.random(), string: 'This is a string', boolean: true };
    const name = 'observability_diagnostics';
    this.#meter.add({ name: `${name}_add`, value: Math.random() * 100, attributes });
    this.#meter.increment({ name: `${name}_increment`, attributes });
    this.#meter.recordHistogram({ name: `${name}_histogram`, value: 1, attributes });
    this.#meter.recordGauge({ name: `${name}_gauge`, value: 1, attributes });
  }

  #sendAnalyticsDiagnostics() {
    const data = sample();
    this.#analytics.track({
      [AnalyticsEventPayloadTypeIdentifier]: `vendrix.event.${this.className}Diagnostics`,
      ...data,
    });
    const moment = { screenName: this.className, eventDetailsSensitive: jsonText(data) };
    this.#analytics.trackScreenView({
      ...moment,
      routeId: 'diagnostics_screen',
      screenParams: data,
    });
    this.#analytics.trackUserInteraction({
      ...moment,
      componentType: 'Button',
      interactionType: 'Click',
      trackingName: 'diagnostics_button',
      componentValue: 'Click me',
      xCoordinate: 100,
      yCoordinate: 200,
    });
  }

  #dispatch(set: (sink: UpdateGlobals) => unknown): undefined {
    for (const sink of this.#sinks) set(sink);
  }

  /** A service is bound once; a second one only leaves a warning. */
  #isFree(slot: string, bound: { className: string }, noOp: { className: string }): boolean {
    if (bound.className === noOp.className) return true;
    this.#logger.warn({ tags, message: `${slot} with ${bound.className} already bound` });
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
