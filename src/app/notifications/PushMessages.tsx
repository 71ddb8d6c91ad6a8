import { type PushMessage, permissions, pushMessages } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useIdentityContext } from '#core/account';
import { useBusiness, useCurrentWorkplace, type Workplace } from '#core/business';
import {
  capturePendingDeepLink,
  getValtrioNavigationStateFromNotificationType,
  type IncomingNotification,
  leaveEverything,
  navigationRef,
  useIncomingPushNotificationContext,
  wishToLeave,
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

/** A business that is named must be the one at work; without a name, the shop decides. */
const isAbout = (
  { shopDomain, businessId }: IncomingNotification,
  { shopDomain: ownShop, selectedBusiness, scope }: Workplace,
) =>
  shopDomain === ownShop &&
  (!businessId || businessId === (selectedBusiness?.businessId ?? scope?.data?.publicUuid));

/** Takes the bank's messages, and follows those that the user opens. */
function useValtrioPushNotificationListener() {
  const { account } = useIdentityContext();
  const { shopId, businessId } = useBusiness();
  const currentWorkplace = useCurrentWorkplace();
  const { setMfaPushResult } = useMFAPushCodeContext();
  const { setIncomingNotification, clearIncomingNotification } =
    useIncomingPushNotificationContext();
  const { submitVelotraxEvent } = useMFAVelotrax();

  const takeCode = useEffectEvent(({ data }: PushMessage) => {
    if (!data?.push_code) return;
    setMfaPushResult({ value: String(data.push_code), receivedAt: new Date() });
    submitVelotraxEvent('MFAPushCodeReceived');
  });

  /** The picker leads to the other store, and then to what the notification is about. */
  const openPicker = useEffectEvent(async (notification: IncomingNotification) => {
    if (await wishToLeave().answer) leaveEverything('Destinations');
    else clearIncomingNotification(notification);
  });

  const follow = useEffectEvent((message: PushMessage) => {
    takeCode(message);
    if (!message.data) return;
    void reportNotificationOpenedApp({
      identityUuid: account?.userInfo.sub,
      shopId,
      businessId,
      notificationType: text(message.data.type),
      shopDomain: text(message.data.shopDomain),
    });
    const notification = toNotification(message.data);
    if (!notification) return;
    const workplace = currentWorkplace();
    if (account && isAbout(notification, workplace)) {
      capturePendingDeepLink(
        getValtrioNavigationStateFromNotificationType(notification.type, notification),
        workplace,
      );
      // Somebody who was about to change the business stays with it.
      const isMainOpen = navigationRef.getRootState()?.routes.some(({ name }) => name === 'Main');
      if (!isMainOpen) leaveEverything('Main');
      return;
    }
    setIncomingNotification(notification);
    if (account && workplace.shopDomain) void openPicker(notification);
  });

  const forget = useEffectEvent(clearIncomingNotification);
  // What the last person could not follow any more doesn't lead the next one.
  useEffect(() => {
    if (!account) forget();
  }, [account]);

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

const SETTLING_MS = 1000;

/** Waits until the Now screen has stood for a moment. */
const nowHasSettled = () =>
  new Promise<void>((resolve) => {
    let timer: ReturnType<typeof setTimeout>;
    const look = () => {
      clearTimeout(timer);
      if (navigationRef.getCurrentRoute()?.name !== 'Now') return;
      timer = setTimeout(() => {
        end();
        resolve();
      }, SETTLING_MS);
    };
    const end = navigationRef.addListener('state', look);
    look();
  });

/** Puts the phone on the bank's list once somebody works on a business, and trusts it from then on. */
function useRegistration() {
  const { account } = useIdentityContext();
  const { statusForBanking } = useBusiness();
  const { registerDevice } = useRegisterDevice();
  const { enrollTrustedDevice } = useEnrollTrustedDevice();
  const registeredFor = useRef<string>(undefined);
  const userId = account?.userInfo.sub;
  const isReady = !!userId && statusForBanking === ProductStatus.Onboarded;

  const register = useEffectEvent(async (isWanted: () => boolean) => {
    if (registeredFor.current === userId) return;
    try {
      // The system's question about notifications must not follow on the one about the finger.
      if ((await permissions.check('notifications')) === 'denied') await nowHasSettled();
      if (!isWanted()) return;
      registeredFor.current = userId;
      if (await registerDevice()) await enrollTrustedDevice();
    } catch {
      // Without a connection there is nothing to register; the next start tries again.
    }
  });
  useEffect(() => {
    if (!userId) registeredFor.current = undefined;
    if (!isReady) return;
    let isCurrent = true;
    void register(() => isCurrent);
    return () => {
      isCurrent = false;
    };
  }, [isReady, userId]);
}

export function PushMessages() {
  useValtrioPushNotificationListener();
  useRegistration();
  return null;
}
