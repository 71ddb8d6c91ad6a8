/*
 * Holds the start options and the start and flush steps that handler-based services share.
 * Flushing goes through attempt, so it returns without waiting, and one handler's failure doesn't
 * keep the next from being flushed.
 */
import { attempt } from './attempt';
import type { Logger, StartOptions } from './contracts';
import { NoOpLogger } from './noOp';

/** Passes events to its handlers. A failing handler is logged and doesn't reach the caller. */
export abstract class HandlerService<H extends { className: string; flush(): Promise<void> }> {
  abstract readonly className: string;

  constructor(
    readonly startOptions: StartOptions<H>,
    protected readonly logger: Logger = NoOpLogger.Instance(),
  ) {}

  start() {
    this.logger.info({
      tags: [this.className],
      message: `🚀 ${this.className} started`,
      metadata: { startOptions: this.startOptions },
    });
  }

  flush() {
    for (const handler of this.startOptions.handlers)
      attempt(
        () => handler.flush(),
        (error) => {
          // Names the handler, since the tag only identifies the service.
          const message = `[${handler.className}] Failed to flush`;
          this.logger.error({ tags: [this.className], message, error });
        },
      );
  }
}
