import { use } from 'react';
import { VendrixIdentityContext } from '#core/account';
import { useBusiness } from '#core/business';

/**
 * The ids that reports carry. The user's and the session's are undefined before the login and outside the
 * session layer, the shop's and the business's until the business has loaded.
 */
export function useSessionIds() {
  const session = use(VendrixIdentityContext);
  const { shopId, businessId } = useBusiness();
  return {
    identityUuid: session?.account?.userInfo?.sub,
    sessionId: session?.sessionId,
    shopId,
    businessId,
  };
}
