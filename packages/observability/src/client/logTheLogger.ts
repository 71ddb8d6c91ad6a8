/*
 * Sends a failure of the logger straight to the crash reporter, together with the tags, message
 * and metadata of the line being logged. The other two methods write to the console, and only
 * during development.
 */
import { crashReporter } from '@ledgora/platform';
import type { LoggerEvent } from '../core/events';
import { customizeReport } from '../crash-reports/customizeReport';

const context = 'LogTheLogger';
const isDeveloping = process.env.NODE_ENV === 'development';

/** Reports failures of the logger. It doesn't use the logger itself, or the failures would repeat endlessly. */
export const logTheLogger = {
  log({ logEvent, error }: { message: string; logEvent: LoggerEvent; error?: Error }) {
    // The substitute makes sure that the reporter gets an Error even when the caller has none.
    crashReporter.notify(error ?? new Error('Error was not provided'), (report) => {
      report.context = context;
      const { tags, message, metadata } = logEvent;
      const severity = 'error';
      customizeReport({ report, tags, message, metadata, severity, initialContext: context });
    });
  },

  logError({ message, error }: { message: string; error: unknown }) {
    if (isDeveloping) console.error(message, error);
  },

  debug(text: string) {
    if (isDeveloping) console.debug(text);
  },
};
