/*
 * Filters events ahead of a handler. preProcess returns either the same event or undefined, and on
 * undefined intercept stops its loop and skips the sink.
 */
import { type LogHandlerInterceptor, ObservabilityEnvironment } from '../core/contracts';
import type { LogHandlerEvent } from '../core/events';

/** Keeps certain events from a handler and, during development, everything below WARN. */
export class IgnoreLogHandlerInterceptor implements LogHandlerInterceptor {
  readonly className = 'IgnoreLogHandlerInterceptor';

  constructor(
    private readonly environment: ObservabilityEnvironment,
    private readonly conditionalCallback: (event: LogHandlerEvent) => boolean = () => false,
  ) {}

  preProcess(event: LogHandlerEvent): LogHandlerEvent | undefined {
    const isChatter =
      this.environment === ObservabilityEnvironment.Development &&
      (event.level === 'DEBUG' || event.level === 'INFO');
    // In development a DEBUG or INFO event is dropped without asking the callback; in other cases
    // the callback alone decides, and its default drops nothing.
    return isChatter || this.conditionalCallback(event) ? undefined : event;
  }

  postProcess() {}
}
