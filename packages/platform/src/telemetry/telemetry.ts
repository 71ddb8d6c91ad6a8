export type TelemetryAttributes = Record<string, unknown>;

export interface TelemetryConfig {
  metricsConfig: {
    serviceName: string;
    environment: string;
    exportInterval: number;
    defaultAttributes: Record<string, string>;
  };
}

type Emit = (name: string, value: number, attributes: TelemetryAttributes) => Promise<void>;

export interface TelemetryLogRecordBuilder {
  setTimestamp(ms: number): TelemetryLogRecordBuilder;
  setBody(text: string): TelemetryLogRecordBuilder;
  setAttributes(attributes: TelemetryAttributes): TelemetryLogRecordBuilder;
  setSeverity(severity: number): TelemetryLogRecordBuilder;
  emit(): Promise<void>;
}

export interface TelemetrySpan {
  addEvent(name: string, ms: number, attributes: TelemetryAttributes): Promise<void>;
  setAttributes(attributes: TelemetryAttributes): void;
  endSpan(ms: number): Promise<void>;
}

export interface Telemetry {
  setup(config: TelemetryConfig): Promise<void>;
  emitDoubleCounter: Emit;
  emitDoubleHistogram: Emit;
  emitDoubleGauge: Emit;
  emitLongCounter: Emit;
  emitLongHistogram: Emit;
  emitLongGauge: Emit;
  incrementCounter(name: string, attributes: TelemetryAttributes): Promise<void>;
  startSpan(
    name: string,
    identifier: string,
    startMs: number,
    parentIdentifier: string | undefined,
    spanKind: string,
    attributes: TelemetryAttributes,
  ): Promise<void>;
  forceFlush(): Promise<void>;
  LogRecord: { builder(): TelemetryLogRecordBuilder };
  SpanBuilder: { builder(name: string): { startSpan(identifier: string): Promise<void> } };
  Span: { get(identifier: string): TelemetrySpan };
  /** Converts a record to attributes. Values other than texts, numbers and booleans become JSON. */
  convertToAttributes(record: TelemetryAttributes): TelemetryAttributes;
  convertToStringAttributes(record: TelemetryAttributes): Record<string, string>;
}
/** The phone's OpenTelemetry exporter. */
export declare const telemetry: Telemetry;
