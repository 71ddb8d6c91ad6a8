import { use } from 'react';
// Not from #identity: the session layer itself reports through this folder.
import { VendrixIdentityContext } from '#core/account';

/** Who is signed in, as reports name them; nothing before that, or outside the session layer. */
export function useSessionIds() {
  const session = use(VendrixIdentityContext);
  return { identityUuid: session?.account?.userInfo?.sub, sessionId: session?.sessionId };
}
