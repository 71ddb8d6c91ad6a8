import type { BaseWebViewClient } from '../types/client';
import type { AdminStateMembers } from '../types/members';

/**
 * No page loads with the cookies of whoever used the phone before: it would be theirs, and never ask who is
 * there.
 */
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
