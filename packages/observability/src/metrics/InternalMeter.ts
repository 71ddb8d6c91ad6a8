import { attempt } from '../core/attempt';
import type {
  Count,
  Logger,
  Measurement,
  MeterService,
  MeterStartOptions,
} from '../core/contracts';
import type { MeterEvent } from '../core/events';
import { NoOpLogger } from '../core/noOp';

/** Passes every measurement to all handlers, without waiting for any. */
export class InternalMeter implements MeterService {
  readonly className = 'InternalMeter';
  private readonly tags = [this.className];

  constructor(
    readonly startOptions: MeterStartOptions,
    private readonly logger: Logger = NoOpLogger.Instance(),
  ) {}

  start() {
    this.logger.info({
      tags: this.tags,
      message: '🚀 InternalMeter started',
      metadata: { startOptions: this.startOptions },
    });
  }

  increment(count: Count) {
    this.add({ ...count, value: 1 });
  }

  add(measurement: Measurement) {
    this.record('counter', measurement);
  }

  recordHistogram(measurement: Measurement) {
    this.record('histogram', measurement);
  }

  recordGauge(measurement: Measurement) {
    this.record('gauge', measurement);
  }

  /** Records a measurement that was created elsewhere, with its own time and source. */
  recordEvent(
    event: Omit<MeterEvent, 'createdTimeMs' | 'application'> & { createdTimeMs?: number },
  ) {
    const { application, handlers } = this.startOptions;
    const createdTimeMs = event.createdTimeMs ?? Date.now();
    for (const handler of handlers) {
      const copy = { ...event, createdTimeMs, application, handlerMetadata: undefined };
      attempt(
        () => handler.handleEvent(copy),
        (error) => {
          const message = `[${handler.className}] Failed to handle metric event`;
          this.logger.error({ tags: this.tags, message, metadata: copy, error });
        },
      );
    }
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

  private record(type: MeterEvent['type'], { name, value, attributes }: Measurement) {
    this.recordEvent({ name, type, value, attributes, source: 'RN' });
  }
}
