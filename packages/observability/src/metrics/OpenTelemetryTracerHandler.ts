import { logTheLogger } from '../client/logTheLogger';
import type { TracerHandler, TracerHandlerInterceptor } from '../core/contracts';
import type { Application, TracerHandlerEvent } from '../core/events';
import { InMemoryUpdateGlobals } from '../core/InMemoryUpdateGlobals';
import { intercept } from '../core/interceptors';
import {
  buildOpenTelemetryTracerAttributes,
  convertGlobalsToOpenTelemetryAttributes,
} from './attributes';
import { type OpenTelemetry, SpanKind } from './OpenTelemetry';

const spanKinds = new Map<string | undefined, SpanKind>([
  ['CLIENT', SpanKind.Client],
  ['SERVER', SpanKind.Server],
  ['PRODUCER', SpanKind.Producer],
  ['CONSUMER', SpanKind.Consumer],
  ['INTERNAL', SpanKind.Internal],
]);

export class OpenTelemetryTracerHandler implements TracerHandler {
  readonly className = 'OpenTelemetryTracerHandler';
  readonly globals = InMemoryUpdateGlobals.Instance();

  constructor(
    private readonly options: {
      openTelemetry: OpenTelemetry;
      application: Application;
      interceptors?: readonly TracerHandlerInterceptor[];
    },
  ) {}

  handleEvent(event: TracerHandlerEvent) {
    return intercept(event, this.options.interceptors ?? [], (event) => this.pass(event));
  }

  async flush() {
    this.options.openTelemetry.forceFlush().catch((error) => {
      logTheLogger.logError({ message: 'Failed to flush OpenTelemetry traces', error });
    });
  }

  private async pass(event: TracerHandlerEvent) {
    const { openTelemetry, application } = this.options;
    const { operation, name, identifier, parentIdentifier, spanKind, createdTimeMs } = event;
    const time = event.timestamp || createdTimeMs;
    const attributes = buildOpenTelemetryTracerAttributes(event);
    if (operation === 'START_SPAN') {
      const kind = spanKinds.get(spanKind) ?? SpanKind.Unspecified;
      await openTelemetry.startSpan(name, identifier, time, parentIdentifier, kind, attributes);
      return;
    }

    const span = openTelemetry.getSpan(identifier);
    if (operation === 'ADD_EVENT') await span.addEvent(name, time, attributes);
    else {
      const context = convertGlobalsToOpenTelemetryAttributes(application, this.globals.values);
      span.setAttributes({ ...attributes, ...context });
      await span.endSpan(time);
    }
  }
}
