/*
 * Describes the log, metric, span and analytics events that services pass to handlers. All four
 * extend Stamped, which records when and where an event arose, and ForHandler adds the optional
 * metadata of a single handler.
 */
import type { LogLevel, Source } from './levels';
import type { ObservabilityError } from './ObservabilityError';

/**
 * Values are unknown, so code has to check their type before using them.
 */
export type Metadata = Record<string, unknown>;

/** The app and the phone that an event comes from. */
export interface Application {
  name: string;
  version: string;
  useragent: string;
  os: string;
  osVersion: string;
  buildType: string;
  buildVersion: string;
  buildNumber: number;
  buildIdentifier: string;
  bundleIdentifier: string;
  deviceManufacturer: string;
  deviceModel: string;
  deviceLocale: string;
  nativeCommitHash: string;
  jsCommitHash: string;
  extras: Metadata;
}

interface Stamped {
  createdTimeMs: number;
  application: Application;
  source: Source;
}

/** Each handler receives its own copy, to which interceptors can add metadata. */
export type ForHandler<Event> = Event & { handlerMetadata?: Metadata };

export interface LoggerEvent extends Stamped {
  level: LogLevel;
  /** The event's origin: the component, then the operation. */
  tags: readonly string[];
  message: string;
  metadata?: Metadata;
  error?: Error;
}
/**
 * Handlers get the error as an ObservabilityError, with its metadata and causes, whereas a
 * LoggerEvent may hold any Error.
 */
export type LogHandlerEvent = ForHandler<
  Omit<LoggerEvent, 'error'> & { error?: ObservabilityError }
>;

export interface MeterEvent extends Stamped {
  name: string;
  type: 'counter' | 'histogram' | 'gauge';
  value: number;
  attributes?: Metadata;
}
export type MetricHandlerEvent = ForHandler<MeterEvent>;

/**
 * One type covers all three span operations. Fields such as parentIdentifier and spanKind are
 * optional because only SpanStart supplies them.
 */
export interface TracerEvent extends Stamped {
  operation: 'START_SPAN' | 'ADD_EVENT' | 'END_SPAN';
  name: string;
  identifier: string;
  parentIdentifier?: string;
  timestamp?: number;
  spanKind?: string;
  attributes?: Metadata;
}
export type TracerHandlerEvent = ForHandler<TracerEvent>;

export interface AnalyticEvent extends Stamped {
  payload: Metadata;
}
export type AnalyticHandlerEvent = ForHandler<AnalyticEvent>;
