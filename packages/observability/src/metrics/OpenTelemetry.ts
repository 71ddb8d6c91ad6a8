/*
 * Gives the metrics and log code one object through which it reaches the platform's telemetry,
 * along with the constants that go with it. The class adds no behaviour: its fields are the
 * platform's own functions.
 */
import { telemetry } from '@ledgora/platform';

export const OtlpEnvironmentType = {
  Development: 'development',
  Staging: 'staging',
  Production: 'production',
} as const;
/**
 * Shares its name with the object above, so one import serves as value and as type: 'development',
 * 'staging' or 'production'.
 */
export type OtlpEnvironmentType = (typeof OtlpEnvironmentType)[keyof typeof OtlpEnvironmentType];

/** The severities of the OpenTelemetry log data model. */
export const LogSeverity = { Debug: 5, Info: 9, Warn: 13, Error: 17 } as const;

export const SpanKind = {
  Unspecified: 'unspecified',
  Internal: 'internal',
  Server: 'server',
  Client: 'client',
  Producer: 'producer',
  Consumer: 'consumer',
} as const;
export type SpanKind = (typeof SpanKind)[keyof typeof SpanKind];

/** All access to the phone's OpenTelemetry exporter. */
export class OpenTelemetry {
  /**
   * The fields are filled when the instance is created. Code that receives an instance can be
   * given another object of the same shape.
   */
  readonly setup = telemetry.setup;
  readonly getLogRecordBuilder = telemetry.LogRecord.builder;
  readonly getSpanBuilder = telemetry.SpanBuilder.builder;
  readonly getSpan = telemetry.Span.get;
  readonly startSpan = telemetry.startSpan;
  readonly incrementCounter = telemetry.incrementCounter;
  readonly emitDoubleCounter = telemetry.emitDoubleCounter;
  readonly emitDoubleHistogram = telemetry.emitDoubleHistogram;
  readonly emitDoubleGauge = telemetry.emitDoubleGauge;
  readonly emitLongCounter = telemetry.emitLongCounter;
  readonly emitLongHistogram = telemetry.emitLongHistogram;
  readonly emitLongGauge = telemetry.emitLongGauge;
  readonly forceFlush = telemetry.forceFlush;
}
