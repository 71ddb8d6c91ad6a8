/*
 * Sends log events to the crash reporter. handleEvent passes an event through the interceptors,
 * and report then leaves a breadcrumb or notifies, depending on the level. The crash reporter is
 * one imported object, so the handler starts it only if that hasn't happened yet, and the
 * handler's globals write to the same reporter.
 */
import { type CrashMetadata, crashReporter } from '@ledgora/platform';
import type { LogHandler, LogHandlerInterceptor } from '../core/contracts';
import type { Application, LogHandlerEvent } from '../core/events';
import { intercept } from '../core/interceptors';
import {
  FLAG_LEVEL_ERROR,
  FLAG_LEVEL_INFO,
  FLAG_LEVEL_WARN,
  FLAG_SOURCE_ALL,
} from '../core/levels';
import { createStringFromTags } from '../core/logLine';
import { BugsnagUpdateGlobals } from './BugsnagUpdateGlobals';
import { breadcrumbTypeOrUndefined } from './breadcrumbs';
import { customizeReport } from './customizeReport';

const silent = { debug() {}, info() {}, warn() {}, error() {} };

/** INFO and WARN leave a breadcrumb for the next crash report; an ERROR is a report. */
export class BugsnagLogHandler implements LogHandler {
  readonly className = 'BugsnagLogHandler';
  /**
   * The mask is 496 | 2 | 4 | 8 = 510. A DEBUG event from RN has the footprint 1 | 16 = 17, and
   * 510 | 17 is 511, so admits turns it away.
   */
  readonly footprint = FLAG_SOURCE_ALL | FLAG_LEVEL_INFO | FLAG_LEVEL_WARN | FLAG_LEVEL_ERROR;
  readonly globals = new BugsnagUpdateGlobals();

  constructor(
    private readonly options: {
      application: Application;
      interceptors?: readonly LogHandlerInterceptor[];
    },
  ) {
    if (!crashReporter.isStarted()) crashReporter.start({ logger: silent });
    this.globals.setBuildInfo(options.application);
  }

  handleEvent(event: LogHandlerEvent) {
    return intercept(event, this.options.interceptors ?? [], report);
  }

  async flush() {}
}

function report({
  level,
  source,
  tags,
  message,
  metadata,
  error,
  handlerMetadata,
}: LogHandlerEvent) {
  if (level === 'INFO' || level === 'WARN') {
    // The event's own tag, level and source come after the spread, so metadata keys with those
    // names can't replace them.
    const details: CrashMetadata = { ...metadata, tag: createStringFromTags(tags), level, source };
    // The kind is set by BreadcrumbLogHandlerInterceptor, if that is among the interceptors; an
    // unknown value becomes undefined.
    const type = breadcrumbTypeOrUndefined(handlerMetadata?.breadcrumbType);
    crashReporter.leaveBreadcrumb(message, details, type);
  } else if (level === 'ERROR') {
    crashReporter.notify(error ?? new Error('Error was not provided'), (report) =>
      customizeReport({ report, tags, message, metadata, severity: 'error' }),
    );
  }
}
