import { use } from 'react';
import { VendrixIdentityContext } from '#core/account';

/**
 * The ids of the user and the session for reports; undefined before the login and outside the
 * session layer.
 */
export function useSessionIds() {
  const session = use(VendrixIdentityContext);
  return { identityUuid: session?.account?.userInfo?.sub, sessionId: session?.sessionId };
}
