import { JsonMetricsSerializer } from '@opentelemetry/otlp-transformer';
import { resourceFromAttributes } from '@opentelemetry/resources';
import {
  AggregationTemporality,
  MeterProvider,
  PeriodicExportingMetricReader,
  type PushMetricExporter,
} from '@opentelemetry/sdk-metrics';
import { serviceHost } from '../build/settings';
import { http } from '../http/http';
import { createTelemetry, type Exporter } from './createTelemetry';
import type { TelemetryAttributes, TelemetryConfig } from './telemetry';

const MAX_WAITING = 50;
/** After other errors, OpenTelemetry's protocol forbids a retry: a text that the service can't take would block the rest. */
const RETRYABLE_STATUSES = [429, 502, 503, 504];
/** Unsent measurements, oldest first. The library exports each only once, so without this an outage would lose them. */
const waiting: BodyInit[] = [];
let sending: Promise<void> | undefined;

async function sendWaiting() {
  for (let [next] = waiting; next; [next] = waiting) {
    const { status } = await http.fetch(`https://${serviceHost('metrics')}/v1/metrics`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: next,
      isAnalytics: true,
    });
    if (RETRYABLE_STATUSES.includes(status)) throw new Error(`${status}`);
    // New measurements may have pushed it out of the list meanwhile.
    if (waiting[0] === next) waiting.shift();
  }
}

const exporter: PushMetricExporter = {
  // Exports only the changes. Running totals of many phones would be mixed up in one series.
  selectAggregationTemporality: () => AggregationTemporality.DELTA,
  export(metrics, done) {
    waiting.push(JsonMetricsSerializer.serializeRequest(metrics) as BodyInit);
    waiting.splice(0, waiting.length - MAX_WAITING);
    sending ??= sendWaiting().finally(() => {
      sending = undefined;
    });
    sending.then(
      () => done({ code: 0 }),
      (error) => done({ code: 1, error }),
    );
  },
  forceFlush: async () => {},
  shutdown: async () => {},
};

let provider: MeterProvider | undefined;

async function setup({ metricsConfig }: TelemetryConfig) {
  const { serviceName, environment, exportInterval, defaultAttributes } = metricsConfig;
  const former = provider;
  provider = new MeterProvider({
    resource: resourceFromAttributes({
      ...defaultAttributes,
      'service.name': serviceName,
      'deployment.environment.name': environment,
    }),
    readers: [
      new PeriodicExportingMetricReader({ exporter, exportIntervalMillis: exportInterval * 1000 }),
    ],
  });
  await former?.shutdown();
}

const meter = () => provider?.getMeter('ledgora');
/** `convertToAttributes` has already reduced the attributes to plain values. */
const plain = (attributes: TelemetryAttributes) => attributes as Record<string, string | number>;

const emitCounter: Exporter['emitDoubleCounter'] = async (name, value, attributes) => {
  meter()?.createCounter(name).add(value, plain(attributes));
};
const emitHistogram: Exporter['emitDoubleHistogram'] = async (name, value, attributes) => {
  meter()?.createHistogram(name).record(value, plain(attributes));
};
const emitGauge: Exporter['emitDoubleGauge'] = async (name, value, attributes) => {
  meter()?.createGauge(name).record(value, plain(attributes));
};
/** Only measurements are exported. The log goes to the crash reporter. */
const keep = async () => {};

export const telemetry = createTelemetry({
  setup,
  emitDoubleCounter: emitCounter,
  emitDoubleHistogram: emitHistogram,
  emitDoubleGauge: emitGauge,
  emitLongCounter: emitCounter,
  emitLongHistogram: emitHistogram,
  emitLongGauge: emitGauge,
  incrementCounter: (name, attributes) => emitCounter(name, 1, attributes),
  forceFlush: async () => provider?.forceFlush(),
  startSpan: keep,
  addSpanEvent: keep,
  setSpanAttributes: keep,
  endSpan: keep,
  emitLogRecord: keep,
});
