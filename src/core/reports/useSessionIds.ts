import { use } from 'react';
// Not imported from #identity: the session layer itself reports through this folder.
import { VendrixIdentityContext } from '#core/account';

/**
 * The ids of the user and the session for reports; undefined before the login and outside the
 * session layer.
 */
export function useSessionIds() {
  const session = use(VendrixIdentityContext);
  return { identityUuid: session?.account?.userInfo?.sub, sessionId: session?.sessionId };
}
