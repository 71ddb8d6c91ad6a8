/*
 * Feeds log events of every level and source into debugStore, after the interceptors have had
 * their say. It has no globals to keep, so it uses the shared no-op object.
 */
import type { LogHandler, LogHandlerInterceptor } from '../core/contracts';
import type { LogHandlerEvent } from '../core/events';
import { intercept } from '../core/interceptors';
import { FLAG_LEVEL_ALL, FLAG_SOURCE_ALL } from '../core/levels';
import { createStringFromTags, levelMarks } from '../core/logLine';
import { NoOpUpdateGlobals } from '../core/noOp';
import { debugStore } from './debugStore';

/** Shows the app's log in the in-app debugger. */
export class DebuggerLogHandler implements LogHandler {
  readonly className = 'DebuggerLogHandler';
  readonly footprint = FLAG_SOURCE_ALL | FLAG_LEVEL_ALL;
  readonly globals = NoOpUpdateGlobals.Instance();

  constructor(private readonly interceptors: readonly LogHandlerInterceptor[] = []) {}

  handleEvent(event: LogHandlerEvent) {
    // The braces make this sink return nothing, so intercept goes on to postProcess without
    // waiting for the store. A rejected log call is swallowed by the catch and can't disturb the
    // app.
    return intercept(event, this.interceptors, ({ message, ...data }) => {
      debugStore
        .log({
          type: `\u{1F5A8}\uFE0F - ${createStringFromTags(data.tags)}`,
          title: `${levelMarks[data.level]} - ${message}`,
          description: message,
          data,
        })
        .catch(() => {});
    });
  }

  clear() {
    debugStore.clearEvents();
  }

  async flush() {}
}
