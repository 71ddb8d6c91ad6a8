/*
 * Gives measurements a type, a time and the application's name, and hands them to the handlers.
 * The short methods all lead through `record` to recordEvent, where the handlers are called one
 * after another and a failure is logged.
 */
import { attempt } from '../core/attempt';
import type { Count, Measurement, MeterService, MetricHandler } from '../core/contracts';
import type { MeterEvent } from '../core/events';
import { HandlerService } from '../core/HandlerService';

/** Passes every measurement to all handlers, without waiting for any. */
export class InternalMeter extends HandlerService<MetricHandler> implements MeterService {
  readonly className = 'InternalMeter';

  increment(count: Count) {
    // The 1 comes after the spread, so it replaces any value that `count` might carry.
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
      // Each handler gets its own copy, so a field that one sets, such as handlerMetadata, doesn't
      // show up for the next. Only the top level is copied; the attributes are shared.
      const copy = { ...event, createdTimeMs, application, handlerMetadata: undefined };
      attempt(
        () => handler.handleEvent(copy),
        (error) => {
          const message = `[${handler.className}] Failed to handle metric event`;
          this.logger.error({ tags: [this.className], message, metadata: copy, error });
        },
      );
    }
  }

  private record(type: MeterEvent['type'], { name, value, attributes }: Measurement) {
    // Passes no time, so recordEvent uses the current one.
    this.recordEvent({ name, type, value, attributes, source: 'RN' });
  }
}
