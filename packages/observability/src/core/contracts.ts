/*
 * Defines the contracts between the app, the services and their handlers. The app passes plain
 * objects to Logger, Meter, Analytics and Tracer; handlers receive the fuller event types from
 * events.ts. A service combines one of those four with start, flush and its start options, which
 * list its handlers. Through these options the client also finds each handler's globals and passes
 * context changes to them.
 */
import type {
  AnalyticHandlerEvent,
  Application,
  LogHandlerEvent,
  Metadata,
  MetricHandlerEvent,
  TracerHandlerEvent,
} from './events';
import type { UpdateGlobals } from './globals';

export const ObservabilityEnvironment = {
  Development: 'development',
  Production: 'production',
} as const;
/**
 * Derived from the object above, so a value added there becomes part of the type as well.
 */
export type ObservabilityEnvironment =
  (typeof ObservabilityEnvironment)[keyof typeof ObservabilityEnvironment];

export interface LogLine {
  /** The component, then the operation. */
  tags: readonly string[];
  message: string;
  metadata?: Metadata;
}
/**
 * Used for warnings as well as errors. The type is unknown because JavaScript code can throw any
 * value.
 */
export interface LogLineWithError extends LogLine {
  /** Whatever was thrown. */
  error?: unknown;
}

/**
 * The methods return nothing, so a caller can neither wait for a line to be handled nor learn that
 * it failed.
 */
export interface Logger {
  debug(line: LogLine): void;
  error(line: LogLineWithError): void;
  info(line: LogLine): void;
  warn(line: LogLineWithError): void;
}

/**
 * Has no value, as increment needs only a name; the other Meter methods take a Measurement.
 */
export interface Count {
  name: string;
  attributes?: Metadata;
}
export interface Measurement extends Count {
  value: number;
}

export interface Meter {
  increment(count: Count): void;
  add(measurement: Measurement): void;
  recordHistogram(measurement: Measurement): void;
  recordGauge(measurement: Measurement): void;
}

interface TrackedMoment {
  /**
   * Text, not an object: the client's diagnostics pass their sample through jsonText first.
   */
  eventDetailsSensitive?: string;
  eventCreatedAt?: number;
}
export interface TrackedScreenView extends TrackedMoment {
  screenName: string;
  routeId?: string;
  screenParams?: Metadata;
}
export interface TrackedInteraction extends TrackedMoment {
  screenName: string;
  componentType: string;
  interactionType: string;
  trackingName: string;
  componentValue?: string;
  xCoordinate?: number;
  yCoordinate?: number;
}

export interface Analytics {
  track(payload: Metadata): void;
  trackScreenView(view: TrackedScreenView): void;
  trackUserInteraction(interaction: TrackedInteraction): void;
}

export interface SpanStart {
  name: string;
  /**
   * The identifier with which startSpan resolved for the enclosing span.
   */
  parentIdentifier?: string;
  timestamp?: number;
  spanKind?: string;
  attributes?: Metadata;
}
export interface SpanEvent {
  /**
   * Comes from startSpan, so its promise has to be awaited before an event can be added or the
   * span ended.
   */
  identifier: string;
  name: string;
  timestamp?: number;
  attributes?: Metadata;
}
export interface SpanEnd {
  identifier: string;
  timestamp?: number;
  attributes?: Metadata;
}

export interface Tracer {
  /** Resolves with the new span's identifier. */
  startSpan(span: SpanStart): Promise<string>;
  addEvent(event: SpanEvent): void;
  endSpan(span: SpanEnd): void;
}

/** Runs before and after a handler processes an event. */
export interface Interceptor<Event> {
  readonly className: string;
  /** Returns the event to pass on, changed or not. Returning undefined keeps it from this handler. */
  preProcess(event: Event): Event | undefined;
  /**
   * Returns nothing, so unlike preProcess it can't replace the event.
   */
  postProcess(event: Event, dropped: boolean): void;
}
export type LogHandlerInterceptor = Interceptor<LogHandlerEvent>;
export type MetricHandlerInterceptor = Interceptor<MetricHandlerEvent>;
export type TracerHandlerInterceptor = Interceptor<TracerHandlerEvent>;

interface Handler<Event> {
  readonly className: string;
  /**
   * Required even for a handler that uses no context; such a handler can supply a no-op object, as
   * the Recorder in logPipeline.test.ts does.
   */
  readonly globals: UpdateGlobals;
  /**
   * Failures may come as a rejected promise or as a direct throw. The log pipeline test covers
   * both, and expects the remaining handlers to get the event regardless.
   */
  handleEvent(event: Event): Promise<void>;
  flush(): Promise<void>;
}
export interface LogHandler extends Handler<LogHandlerEvent> {
  /** The levels and sources that it accepts. */
  readonly footprint: number;
}
export type MetricHandler = Handler<MetricHandlerEvent>;
export type TracerHandler = Handler<TracerHandlerEvent>;
export type AnalyticHandler = Handler<AnalyticHandlerEvent>;

/**
 * H is the handler type, so each service accepts only handlers for its own kind of event.
 */
export interface StartOptions<H> {
  environment: ObservabilityEnvironment;
  application: Application;
  devOptions: { handlersDisabled: boolean };
  /**
   * The client reads this list once, when it starts.
   */
  handlers: readonly H[];
}
export interface LoggerStartOptions extends StartOptions<LogHandler> {
  /**
   * Redeclaring a property replaces its whole type, so handlersDisabled has to be repeated next to
   * tags.
   */
  devOptions: {
    handlersDisabled: boolean;
    /** During development, only DEBUG lines with one of these tags are logged. An empty list allows all. */
    tags: readonly string[];
  };
}
export type MeterStartOptions = StartOptions<MetricHandler>;
export type TracerStartOptions = StartOptions<TracerHandler>;
export type AnalyticsStartOptions = StartOptions<AnalyticHandler>;

interface Service<Options> {
  readonly className: string;
  readonly startOptions: Options;
  start(): void;
  /**
   * Returns no promise: handlers flush asynchronously, and the caller isn't told when they have
   * finished.
   */
  flush(): void;
}
export interface LoggerService extends Logger, Service<LoggerStartOptions> {}
export interface MeterService extends Meter, Service<MeterStartOptions> {}
export interface TracerService extends Tracer, Service<TracerStartOptions> {}
export interface AnalyticsService extends Analytics, Service<AnalyticsStartOptions> {}

export interface ObservabilityClient {
  readonly className: string;
  readonly logger: LoggerService;
  readonly meter: MeterService;
  readonly analytics: AnalyticsService;
  readonly tracer: TracerService;
  readonly globals: UpdateGlobals;
  /**
   * The bind methods return the client for chaining. The result doesn't show whether the service
   * was accepted; compare the client's property to find out.
   */
  bindLogger(logger: LoggerService): ObservabilityClient;
  bindMeter(meter: MeterService): ObservabilityClient;
  bindAnalytics(analytics: AnalyticsService): ObservabilityClient;
  bindTracer(tracer: TracerService): ObservabilityClient;
  bindGlobals(sinks: readonly UpdateGlobals[]): ObservabilityClient;
  sendDiagnostics(): void;
  start(): void;
  flush(): void;
}
