import { type PushMessage, pushMessages } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useIdentityContext } from '#core/account';
import { useActiveShop, useBusiness } from '#core/business';
import {
  getValtrioNavigationStateFromNotificationType,
  type IncomingNotification,
  navigationRef,
  useIncomingPushNotificationContext,
} from '#core/navigation';
import { reportNotificationOpenedApp, useMFAVelotrax } from '#core/reports';
import { ProductStatus } from '#core/schema';
import { useEnrollTrustedDevice, useMFAPushCodeContext, useRegisterDevice } from '#identity';

const text = (value: unknown) => (value === undefined ? undefined : String(value));

function toNotification(data: PushMessage['data'] = {}): IncomingNotification | undefined {
  const { type, shopDomain } = data;
  if (!type || !shopDomain) return undefined;
  return {
    type: String(type),
    shopDomain: String(shopDomain),
    businessId: text(data.businessId),
    cardId: text(data.cardId),
    transactionGid: text(data.transactionGid),
    financialAccountId: text(data.financialAccountId),
  };
}

/** Takes the bank's messages, and follows those that the user opens. */
function useValtrioPushNotificationListener() {
  const { account } = useIdentityContext();
  const { activeShop } = useActiveShop();
  const { setMfaPushResult } = useMFAPushCodeContext();
  const { setIncomingNotification } = useIncomingPushNotificationContext();
  const { submitVelotraxEvent } = useMFAVelotrax();

  const takeCode = useEffectEvent(({ data }: PushMessage) => {
    if (!data?.push_code) return;
    setMfaPushResult({ value: String(data.push_code), receivedAt: new Date() });
    submitVelotraxEvent('MFAPushCodeReceived');
  });

  const follow = useEffectEvent((message: PushMessage) => {
    takeCode(message);
    if (!message.data) return;
    void reportNotificationOpenedApp({
      notificationType: message.data.type,
      shopDomain: message.data.shopDomain,
    });
    const notification = toNotification(message.data);
    if (!notification) return;
    if (account && activeShop?.shopDomain === notification.shopDomain)
      return navigationRef.resetRoot(
        getValtrioNavigationStateFromNotificationType(notification.type, notification) as never,
      );
    setIncomingNotification(notification);
    // The picker leads to the other store, and then to what the notification is about.
    if (account && activeShop)
      navigationRef.resetRoot({ index: 0, routes: [{ name: 'Destinations' }] });
  });

  useEffect(() => {
    const ends = [
      pushMessages.onMessage((message) => takeCode(message)),
      pushMessages.onOpened((message) => follow(message)),
    ];
    pushMessages.getInitialMessage().then(
      (message) => message && follow(message),
      () => {},
    );
    return () => {
      for (const end of ends) end();
    };
  }, []);
}

/** Puts the phone on the bank's list once somebody works on a business, and trusts it from then on. */
function useRegistration() {
  const { account } = useIdentityContext();
  const { statusForBanking } = useBusiness();
  const { registerDevice } = useRegisterDevice();
  const { enrollTrustedDevice } = useEnrollTrustedDevice();
  const registeredFor = useRef<string>(undefined);
  const userId = account?.userInfo.sub;
  const isReady = !!userId && statusForBanking === ProductStatus.Onboarded;

  const register = useEffectEvent(async () => {
    if (registeredFor.current === userId) return;
    registeredFor.current = userId;
    try {
      if (await registerDevice()) await enrollTrustedDevice();
    } catch {
      // Without a connection there is nothing to register; the next start tries again.
    }
  });
  useEffect(() => {
    if (isReady) void register();
    else if (!userId) registeredFor.current = undefined;
  }, [isReady, userId]);
}

export function PushMessages() {
  useValtrioPushNotificationListener();
  useRegistration();
  return null;
}
