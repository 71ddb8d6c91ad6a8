import type { BaseWebViewClient } from '../types/client';
import type { AdminStateMembers } from '../types/members';

/** Loads no page before the previous user's cookies are cleared: it would open in their session. */
export function clearLeftCookies(
  client: BaseWebViewClient & AdminStateMembers,
  clear: () => Promise<unknown>,
) {
  client.addLoadRequestInterceptor(async (_request, next) => {
    try {
      await clear();
    } catch {
      client.state.webViewState.value = {
        type: 'error',
        retryable: true,
        reason: 'cookies could not be cleared',
      };
      return false;
    }
    return next();
  });
}
