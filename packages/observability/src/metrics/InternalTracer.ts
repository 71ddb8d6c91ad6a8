/*
 * Turns the start of a span, its events and its end into tracer events that go to all handlers at
 * once. The identifier returned by startSpan is what ties them together.
 */
import { uuid } from '@ledgora/platform';
import type {
  SpanEnd,
  SpanEvent,
  SpanStart,
  TracerHandler,
  TracerService,
} from '../core/contracts';
import type { TracerEvent } from '../core/events';
import { HandlerService } from '../core/HandlerService';

/** Passes spans to its handlers. The app has none yet. */
export class InternalTracer extends HandlerService<TracerHandler> implements TracerService {
  readonly className = 'InternalTracer';

  async startSpan(span: SpanStart) {
    const identifier = uuid();
    // Waits for the handlers, so the span is known to them before the caller gets its identifier.
    // A handler's failure is only logged, and the identifier is returned all the same.
    await this.send({ ...span, operation: 'START_SPAN', identifier }, 'Failed to start span');
    return identifier;
  }

  addEvent(event: SpanEvent) {
    void this.send({ operation: 'ADD_EVENT', ...event }, 'Failed to add event');
  }

  endSpan(end: SpanEnd) {
    void this.send({ operation: 'END_SPAN', name: '', ...end }, 'Failed to end span');
  }

  private async send(
    event: Omit<TracerEvent, 'createdTimeMs' | 'application' | 'source'>,
    failure: string,
  ) {
    const { application, handlers } = this.startOptions;
    const stamped = { ...event, createdTimeMs: Date.now(), application, source: 'RN' } as const;
    try {
      // A rejected promise is logged here for its own handler. An exception thrown before
      // handleEvent returns a promise skips that `catch` and ends up in the outer one, with the
      // general message.
      await Promise.all(
        handlers.map(async (handler) => {
          const copy = { ...stamped, handlerMetadata: undefined };
          await handler.handleEvent(copy).catch((error) => {
            const message = `[${handler.className}] Failed to handle tracer event`;
            this.logger.error({ tags: [this.className], message, metadata: copy, error });
          });
        }),
      );
    } catch (error) {
      this.logger.error({ tags: [this.className], message: failure, error });
    }
  }
}
