import type { LogHandlerEvent, LogHandlerInterceptor } from '@ledgora/observability';
import {
  isAuthError,
  isNetworkError,
  isPaymentRequiredError,
  isServerError,
  isShopWithNoBankingAccessError,
} from '#core/errors';

let instance: NotifiableErrorInterceptor | undefined;

/**
 * Keeps failures that aren't faults of the app, such as a lost connection or a refusal, from
 * becoming crash reports.
 */
export class NotifiableErrorInterceptor implements LogHandlerInterceptor {
  readonly className = 'NotifiableErrorInterceptor';

  static Instance() {
    instance ??= new NotifiableErrorInterceptor();
    return instance;
  }

  preProcess(event: LogHandlerEvent): LogHandlerEvent | undefined {
    if (!event.error || event.level !== 'ERROR') return event;
    const cause = event.error.cause ?? event.error;
    if (isNetworkError(cause) || isServerError(cause)) return undefined;
    // The user must sign in, pay, or ask for access.
    return isAuthError(cause) ||
      isPaymentRequiredError(cause) ||
      isShopWithNoBankingAccessError(cause)
      ? { ...event, level: 'WARN', metadata: { ...event.metadata, originalLevel: 'ERROR' } }
      : event;
  }

  postProcess() {}
}
