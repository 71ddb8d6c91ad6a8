import { uuid } from '@ledgora/platform';
import { attempt } from '../core/attempt';
import type {
  Logger,
  SpanEnd,
  SpanEvent,
  SpanStart,
  TracerService,
  TracerStartOptions,
} from '../core/contracts';
import type { TracerEvent } from '../core/events';
import { NoOpLogger } from '../core/noOp';

/** Passes spans to its handlers. The app has none yet. */
export class InternalTracer implements TracerService {
  readonly className = 'InternalTracer';
  private readonly tags = [this.className];

  constructor(
    readonly startOptions: TracerStartOptions,
    private readonly logger: Logger = NoOpLogger.Instance(),
  ) {}

  start() {
    this.logger.info({
      tags: this.tags,
      message: '🚀 InternalTracer started',
      metadata: { startOptions: this.startOptions },
    });
  }

  async startSpan(span: SpanStart) {
    const identifier = uuid();
    await this.send({ ...span, operation: 'START_SPAN', identifier }, 'Failed to start span');
    return identifier;
  }

  addEvent(event: SpanEvent) {
    void this.send({ operation: 'ADD_EVENT', ...event }, 'Failed to add event');
  }

  endSpan(end: SpanEnd) {
    void this.send({ operation: 'END_SPAN', name: '', ...end }, 'Failed to end span');
  }

  flush() {
    for (const handler of this.startOptions.handlers)
      attempt(
        () => handler.flush(),
        (error) => {
          const message = `[${handler.className}] Failed to flush`;
          this.logger.error({ tags: this.tags, message, error });
        },
      );
  }

  private async send(
    event: Omit<TracerEvent, 'createdTimeMs' | 'application' | 'source'>,
    failure: string,
  ) {
    const { application, handlers } = this.startOptions;
    const stamped = { ...event, createdTimeMs: Date.now(), application, source: 'RN' } as const;
    try {
      await Promise.all(
        handlers.map(async (handler) => {
          const copy = { ...stamped, handlerMetadata: undefined };
          await handler.handleEvent(copy).catch((error) => {
            const message = `[${handler.className}] Failed to handle tracer event`;
            this.logger.error({ tags: this.tags, message, metadata: copy, error });
          });
        }),
      );
    } catch (error) {
      this.logger.error({ tags: this.tags, message: failure, error });
    }
  }
}
