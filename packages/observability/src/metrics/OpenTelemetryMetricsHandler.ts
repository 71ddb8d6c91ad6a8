import { logTheLogger } from '../client/logTheLogger';
import type { MetricHandler, MetricHandlerInterceptor } from '../core/contracts';
import type { MetricHandlerEvent } from '../core/events';
import { intercept } from '../core/interceptors';
import { NoOpUpdateGlobals } from '../core/noOp';
import {
  buildOpenTelemetryMetricsAttributes,
  buildOpenTelemetryMetricsStringAttributes,
} from './attributes';
import type { OpenTelemetry } from './OpenTelemetry';

export class OpenTelemetryMetricsHandler implements MetricHandler {
  readonly className = 'OpenTelemetryMetricsHandler';
  readonly globals = NoOpUpdateGlobals.Instance();

  constructor(
    private readonly options: {
      openTelemetry: OpenTelemetry;
      interceptors?: readonly MetricHandlerInterceptor[];
    },
  ) {}

  handleEvent(event: MetricHandlerEvent) {
    return intercept(event, this.options.interceptors ?? [], (event) => this.emit(event));
  }

  async flush() {
    this.options.openTelemetry.forceFlush().catch((error) => {
      logTheLogger.logError({ message: 'Failed to flush OpenTelemetry metrics', error });
    });
  }

  private async emit(event: MetricHandlerEvent) {
    const { openTelemetry } = this.options;
    const { name, value } = event;
    if (event.type === 'counter')
      await openTelemetry.emitDoubleCounter(
        name,
        value,
        buildOpenTelemetryMetricsAttributes(event),
      );
    else if (event.type === 'histogram')
      await openTelemetry.emitDoubleHistogram(
        name,
        value,
        buildOpenTelemetryMetricsAttributes(event),
      );
    else if (event.type === 'gauge')
      await openTelemetry.emitDoubleGauge(
        name,
        value,
        buildOpenTelemetryMetricsStringAttributes(event),
      );
  }
}
