import {
  type MetricHandlerEvent,
  type MetricHandlerInterceptor,
  Observability,
} from '@ledgora/observability';

/** Also logs every measurement, so that it is among the breadcrumbs of crash reports. */
export class MeterLoggingInterceptor implements MetricHandlerInterceptor {
  readonly className = 'MeterLoggingInterceptor';

  preProcess(event: MetricHandlerEvent) {
    const { name, value, attributes } = event;
    Observability.logger.info({
      tags: ['OpenTelemetry', 'handleEvent', 'preProcess'],
      message: `🔍 OpenTelemetry Event: ${name} - ${value} 🔍`,
      metadata: { attributes, value },
    });
    return event;
  }

  postProcess() {}
}
