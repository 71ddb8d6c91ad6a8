import { nativeBridge } from '@ledgora/platform';
import { type PropsWithChildren, useEffect } from 'react';
import { getCoreAccessToken, getShopApiHost } from '#api';
import { useIdentityContext } from '#core/account';
import { useActiveShop, useBusiness } from '#core/business';
import { reportViewAccountNumbers, useSessionIds } from '#core/reports';

/** Passes the current shop and business to screens that are written natively. */
export function NativeBridges({ children }: PropsWithChildren) {
  const { account, identityClient } = useIdentityContext();
  const { identityUuid, sessionId } = useSessionIds();
  const { shopId, businessId, businessName } = useBusiness();
  const shopDomain = useActiveShop().activeShop?.shopDomain;

  useEffect(() => {
    nativeBridge.share({
      getAccessToken: account && (() => tokenFor({ account, identityClient, shopDomain })),
      shopApiHost: getShopApiHost(shopDomain),
      business: { shopId, businessId, businessName },
    });
  }, [account, identityClient, shopDomain, shopId, businessId, businessName]);

  useEffect(
    () =>
      nativeBridge.onAccountNumbersShown((shown) =>
        reportViewAccountNumbers({ ...shown, identityUuid, sessionId, shopId, businessId }),
      ),
    [identityUuid, sessionId, shopId, businessId],
  );

  return children;
}

const tokenFor = async (session: Parameters<typeof getCoreAccessToken>[0]) =>
  (await getCoreAccessToken(session)).value;
