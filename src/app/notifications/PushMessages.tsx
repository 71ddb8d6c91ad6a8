import {
  type PushMessage,
  permissions,
  pushMessages,
  useOnAppRefocus,
  useOnNetworkBack,
} from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onSignOut, useIdentityContext } from '#core/account';
import { useBusiness, useCurrentWorkplace, type Workplace } from '#core/business';
import {
  capturePendingDeepLink,
  getValtrioNavigationStateFromNotificationType,
  type IncomingNotification,
  navigationRef,
  requestToLeave,
  resetNavigation,
  useIncomingPushNotificationContext,
} from '#core/navigation';
import { reportNotificationOpenedApp, useMFAVelotrax } from '#core/reports';
import { ProductStatus } from '#core/schema';
import {
  type PhoneSettings,
  useEnrollTrustedDevice,
  useMFAPushCodeContext,
  useRegisterDevice,
} from '#identity';
import { deleteFormerPushToken, endNotifications } from './endNotifications';

const text = (value: unknown) => (value === undefined ? undefined : String(value));

function toNotification(data: PushMessage['data'] = {}): IncomingNotification | undefined {
  const { type, shopDomain } = data;
  if (!type || !shopDomain) return undefined;
  return {
    openedAt: Date.now(),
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
    if (!(await requestToLeave().answer)) return;
    // A question about unsaved changes may have stayed open until the notification counts as old.
    setIncomingNotification({ ...notification, openedAt: Date.now() });
    resetNavigation('Destinations');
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
      // Closes the business picker: the notification is for the present business.
      const isMainOpen = navigationRef.getRootState()?.routes.some(({ name }) => name === 'Main');
      if (!isMainOpen) resetNavigation('Main');
      return;
    }
    if (account && workplace.shopDomain) void openPicker(notification);
    else setIncomingNotification(notification);
  });

  const forget = useEffectEvent(clearIncomingNotification);
  // A notification for the previous user must not open a screen for the next one.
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

interface Registration {
  userId: string;
  /** Undefined until the phone has a push token. */
  token?: string;
  settings?: PhoneSettings;
}

/** Registers and enrolls the phone at the bank once the user has chosen a business. */
function useRegistration() {
  const { account } = useIdentityContext();
  const { statusForBanking } = useBusiness();
  const { getPhoneSettings, registerDevice } = useRegisterDevice();
  const { enrollTrustedDevice } = useEnrollTrustedDevice();
  /** The valid registration, or the one in progress. */
  const registration = useRef<Registration>(undefined);
  /** The user who was already asked for the permission: Android doesn't ask again after a second refusal. */
  const askedFor = useRef<string>(undefined);
  const [attempt, setAttempt] = useState(0);
  const retry = () => setAttempt((count) => count + 1);
  const userId = account?.userInfo.sub;
  const isReady = !!userId && statusForBanking === ProductStatus.Onboarded;

  const register = useEffectEvent(async (isWanted: () => boolean) => {
    if (!userId || registration.current?.userId === userId) return;
    const own: Registration = { userId };
    const mayAsk = askedFor.current !== userId;
    try {
      // The system's question about notifications must not follow on the one about the finger.
      if (mayAsk && (await permissions.check('notifications')) === 'denied') await nowHasSettled();
      if (!isWanted()) return;
      registration.current = own;
      await deleteFormerPushToken();
      own.token = (await pushMessages.getToken()) ?? undefined;
      if (own.token) {
        askedFor.current = userId;
        if (mayAsk) await permissions.request('notifications');
        own.settings = await getPhoneSettings();
        if (await registerDevice(own.token, own.settings)) await enrollTrustedDevice();
        // If the bank refuses, a retry would be refused as well.
        return;
      }
    } catch {
      // Without a connection it fails, and is retried once there is one, or when the user returns.
    }
    if (registration.current === own) registration.current = undefined;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt is a retry
  useEffect(() => {
    if (!userId) registration.current = undefined;
    if (!isReady) return;
    let isCurrent = true;
    void register(() => isCurrent);
    return () => {
      isCurrent = false;
    };
  }, [isReady, userId, attempt]);
  useOnNetworkBack(retry);

  /** The user may have allowed notifications in the phone's settings, or be in another time zone. */
  async function updateSettings() {
    const { settings } = registration.current ?? {};
    const isOutdated =
      settings && JSON.stringify(settings) !== JSON.stringify(await getPhoneSettings());
    if (isOutdated) registration.current = undefined;
    retry();
  }
  useOnAppRefocus(() => void updateSettings().catch(() => {}));

  const onToken = useEffectEvent((token: string) => {
    // `getToken` causes this event, too.
    if (!registration.current?.token || registration.current.token === token) return;
    registration.current = undefined;
    retry();
  });
  useEffect(() => pushMessages.onTokenChange((token) => onToken(token)), []);
}

onSignOut({
  tags: ['useResetAccount', 'pushMessages'],
  message: 'Exception ending the notifications of a person',
  run({ deleteSensitiveData }) {
    // It sends a request, and the logout doesn't wait for that.
    if (deleteSensitiveData) void endNotifications().catch(() => {});
  },
});

/** After a logout without a connection: the next registration does the same, but may be days away. */
function useFormerPushToken() {
  const { account } = useIdentityContext();
  const retry = useEffectEvent(() => {
    if (!account) void deleteFormerPushToken().catch(() => {});
  });
  useEffect(() => retry(), []);
  useOnNetworkBack(() => retry());
}

export function PushMessages() {
  useValtrioPushNotificationListener();
  useFormerPushToken();
  useRegistration();
  return null;
}
