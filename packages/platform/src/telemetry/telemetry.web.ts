import { http } from '../http/http';
import { jsonText } from '../jsonText';
import { createTelemetry, type Exporter } from './createTelemetry';

let waiting: object[] = [];

/** Sends the records of one tick together. */
async function flush() {
  const records = waiting;
  waiting = [];
  if (records.length === 0) return;
  await http
    .fetch('https://metrics.ledgora.localhost/records', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: jsonText(records),
      isAnalytics: true,
    })
    // Lost measurements don't matter.
    .catch(() => {});
}

async function emit(record: object) {
  if (waiting.push(record) === 1) queueMicrotask(flush);
}

const measure =
  (type: string): Exporter['emitDoubleCounter'] =>
  (name, value, attributes) =>
    emit({ type, name, value, attributes });

/** Sends to the local service, which shows what arrived at http://metrics.ledgora.localhost. */
export const telemetry = createTelemetry({
  setup: (config) => emit({ type: 'setup', ...config }),
  emitDoubleCounter: measure('counter'),
  emitDoubleHistogram: measure('histogram'),
  emitDoubleGauge: measure('gauge'),
  emitLongCounter: measure('counter'),
  emitLongHistogram: measure('histogram'),
  emitLongGauge: measure('gauge'),
  incrementCounter: (name, attributes) => measure('counter')(name, 1, attributes),
  startSpan: (name, identifier, startMs, parentIdentifier, spanKind, attributes) =>
    emit({ type: 'span', name, identifier, startMs, parentIdentifier, spanKind, attributes }),
  addSpanEvent: (identifier, name, ms, attributes) =>
    emit({ type: 'span event', identifier, name, ms, attributes }),
  setSpanAttributes: (identifier, attributes) =>
    emit({ type: 'span attributes', identifier, attributes }),
  endSpan: (identifier, ms) => emit({ type: 'span end', identifier, ms }),
  emitLogRecord: (record) => emit({ type: 'log', ...record }),
  forceFlush: flush,
});
