import {
  type LogHandler,
  type LogHandlerInterceptor,
  ObservabilityEnvironment,
} from '../core/contracts';
import type { LogHandlerEvent } from '../core/events';
import { intercept } from '../core/interceptors';
import { FLAG_LEVEL_ALL, FLAG_SOURCE_ALL } from '../core/levels';
import { createLogMessageFromEvent } from '../core/logLine';
import { NoOpUpdateGlobals } from '../core/noOp';

/** Writes errors to the console during development, and nothing otherwise. */
export class ConsoleLogHandler implements LogHandler {
  readonly className = 'ConsoleLogHandler';
  readonly footprint: number;
  readonly globals = NoOpUpdateGlobals.Instance();

  constructor(
    private readonly options: {
      environment: ObservabilityEnvironment;
      interceptors?: readonly LogHandlerInterceptor[];
    },
  ) {
    const developing = options.environment === ObservabilityEnvironment.Development;
    this.footprint = developing ? FLAG_SOURCE_ALL | FLAG_LEVEL_ALL : 0;
  }

  handleEvent(received: LogHandlerEvent) {
    return intercept(received, this.options.interceptors ?? [], (event) => {
      if (event.level === 'ERROR') console.error(createLogMessageFromEvent(event));
    });
  }

  async flush() {}
}
