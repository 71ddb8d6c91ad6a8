import type { LogHandlerEvent, LogHandlerInterceptor } from '@ledgora/observability';
import { isNetworkError, isServerError } from '#core/errors';

let instance: NotifiableErrorInterceptor | undefined;

/** 401, 402, 403: the user must sign in, pay, or ask for access. */
const refusals: readonly unknown[] = [401, 402, 403];

/**
 * Keeps failures that aren't faults of the app, such as a lost connection or a refusal, from
 * becoming crash reports.
 */
export class NotifiableErrorInterceptor implements LogHandlerInterceptor {
  readonly className = 'NotifiableErrorInterceptor';

  /** Set by the session layer, which recognises a cancelled sign-in. */
  isUserAuthCancelled: (error: unknown) => boolean = () => false;

  static Instance() {
    instance ??= new NotifiableErrorInterceptor();
    return instance;
  }

  preProcess(event: LogHandlerEvent): LogHandlerEvent | undefined {
    if (!event.error || event.level !== 'ERROR') return event;
    const cause = event.error.cause ?? event.error;
    if (isNetworkError(cause) || isServerError(cause)) return undefined;
    return this.isUserAuthCancelled(cause) || refusals.includes(statusCodeOf(cause))
      ? { ...event, level: 'WARN', metadata: { ...event.metadata, originalLevel: 'ERROR' } }
      : event;
  }

  postProcess() {}
}

function statusCodeOf(error: unknown) {
  const { networkError, statusCode } = error as {
    networkError?: { statusCode?: unknown };
    statusCode?: unknown;
  };
  return networkError ? networkError.statusCode : statusCode;
}
