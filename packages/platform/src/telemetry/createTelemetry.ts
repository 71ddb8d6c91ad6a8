import { jsonText } from '../jsonText';
import type { Telemetry, TelemetryAttributes, TelemetryLogRecordBuilder } from './telemetry';

type Emits = Extract<keyof Telemetry, `emit${string}`>;

/** The exporter's functions, which only take plain values. */
export interface Exporter
  extends Pick<Telemetry, Emits | 'setup' | 'incrementCounter' | 'startSpan' | 'forceFlush'> {
  addSpanEvent(
    identifier: string,
    name: string,
    ms: number,
    attributes: TelemetryAttributes,
  ): Promise<void>;
  setSpanAttributes(identifier: string, attributes: TelemetryAttributes): Promise<void>;
  endSpan(identifier: string, ms: number): Promise<void>;
  emitLogRecord(record: TelemetryLogRecord): Promise<void>;
}

interface TelemetryLogRecord {
  timestamp?: number;
  body?: string;
  attributes?: TelemetryAttributes;
  severity?: number;
}

export function createTelemetry(exporter: Exporter): Telemetry {
  return {
    setup: (config) => exporter.setup(config),
    emitDoubleCounter: (...emitted) => exporter.emitDoubleCounter(...emitted),
    emitDoubleHistogram: (...emitted) => exporter.emitDoubleHistogram(...emitted),
    emitDoubleGauge: (...emitted) => exporter.emitDoubleGauge(...emitted),
    emitLongCounter: (...emitted) => exporter.emitLongCounter(...emitted),
    emitLongHistogram: (...emitted) => exporter.emitLongHistogram(...emitted),
    emitLongGauge: (...emitted) => exporter.emitLongGauge(...emitted),
    incrementCounter: (...counted) => exporter.incrementCounter(...counted),
    startSpan: (...started) => exporter.startSpan(...started),
    forceFlush: () => exporter.forceFlush(),
    LogRecord: { builder: () => logRecordBuilder(exporter) },
    SpanBuilder: {
      builder: (name) => ({
        startSpan: (identifier) =>
          exporter.startSpan(name, identifier, Date.now(), undefined, 'unspecified', {}),
      }),
    },
    Span: {
      get: (identifier) => ({
        addEvent: (...added) => exporter.addSpanEvent(identifier, ...added),
        setAttributes: (attributes) => void exporter.setSpanAttributes(identifier, attributes),
        endSpan: (ms) => exporter.endSpan(identifier, ms),
      }),
    },
    convertToAttributes: (record) =>
      convert(record, (value) =>
        typeof value === 'number' || typeof value === 'boolean' ? value : textOf(value),
      ),
    convertToStringAttributes: (record) => convert(record, textOf),
  };
}

function logRecordBuilder(exporter: Exporter): TelemetryLogRecordBuilder {
  const record: TelemetryLogRecord = {};
  const builder: TelemetryLogRecordBuilder = {
    setTimestamp: (timestamp) => set({ timestamp }),
    setBody: (body) => set({ body }),
    setAttributes: (attributes) => set({ attributes }),
    setSeverity: (severity) => set({ severity }),
    emit: () => exporter.emitLogRecord(record),
  };
  const set = (part: TelemetryLogRecord) => {
    Object.assign(record, part);
    return builder;
  };
  return builder;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : jsonText(value));

/** Undefined values are left out. */
function convert<T>(record: TelemetryAttributes, form: (value: unknown) => T): Record<string, T> {
  return Object.fromEntries(
    Object.entries(record).flatMap(([key, value]) =>
      value === undefined || value === null ? [] : [[key, form(value)]],
    ),
  );
}
