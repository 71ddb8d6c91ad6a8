import type { LogHandlerEvent, LogHandlerInterceptor } from '@ledgora/observability';
import { isNetworkError, isPaymentRequiredError, isServerError } from '#api';
// Not from #identity: the session layer itself reports through this folder.
import { isAuthError, isShopWithNoBankingAccessError } from '../../identity/authErrors';

const instance = { current: undefined as NotifiableErrorInterceptor | undefined };

/** Keeps failures that nobody can mend in the app from becoming crash reports. */
export class NotifiableErrorInterceptor implements LogHandlerInterceptor {
  readonly className = 'NotifiableErrorInterceptor';

  static Instance() {
    instance.current ??= new NotifiableErrorInterceptor();
    return instance.current;
  }

  preProcess(event: LogHandlerEvent): LogHandlerEvent | undefined {
    if (!event.error || event.level !== 'ERROR') return event;
    const cause = event.error.cause ?? event.error;
    if (isNetworkError(cause) || isServerError(cause)) return undefined;

    const isExpected =
      isAuthError(cause) || isPaymentRequiredError(cause) || isShopWithNoBankingAccessError(cause);
    return isExpected
      ? { ...event, level: 'WARN', metadata: { ...event.metadata, originalLevel: 'ERROR' } }
      : event;
  }

  postProcess() {}
}
