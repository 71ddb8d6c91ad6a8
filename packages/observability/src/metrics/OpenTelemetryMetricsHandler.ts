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
  private readonly openTelemetry: OpenTelemetry;
  private readonly interceptors: readonly MetricHandlerInterceptor[];

  constructor({
    openTelemetry,
    interceptors = [],
  }: {
    openTelemetry: OpenTelemetry;
    interceptors?: readonly MetricHandlerInterceptor[];
  }) {
    this.openTelemetry = openTelemetry;
    this.interceptors = interceptors;
  }

  handleEvent(event: MetricHandlerEvent) {
    return intercept(event, this.interceptors, (event) => this.emit(event));
  }

  async flush() {
    this.openTelemetry.forceFlush().catch((error) => {
      logTheLogger.logError({ message: 'Failed to flush OpenTelemetry metrics', error });
    });
  }

  private async emit(event: MetricHandlerEvent) {
    const { name, value } = event;
    if (event.type === 'counter')
      await this.openTelemetry.emitDoubleCounter(
        name,
        value,
        buildOpenTelemetryMetricsAttributes(event),
      );
    else if (event.type === 'histogram')
      await this.openTelemetry.emitDoubleHistogram(
        name,
        value,
        buildOpenTelemetryMetricsAttributes(event),
      );
    else if (event.type === 'gauge')
      await this.openTelemetry.emitDoubleGauge(
        name,
        value,
        buildOpenTelemetryMetricsStringAttributes(event),
      );
  }
}
