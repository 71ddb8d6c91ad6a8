import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  addPushTokenListener,
  clearLastNotificationResponse,
  dismissAllNotificationsAsync,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  type Notification,
  setNotificationChannelAsync,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import type { PushMessage, PushMessages } from './pushMessages';

const messageOf = ({ request: { content } }: Notification): PushMessage => ({
  title: content.title ?? undefined,
  body: content.body ?? undefined,
  data: content.data,
});

let forgetting: Promise<unknown> = Promise.resolve();

export const pushMessages: PushMessages = {
  async getToken() {
    // Until the previous token has been deleted, the phone would return that one.
    await forgetting;
    // app.json makes it the default channel. The system's settings show this name.
    await setNotificationChannelAsync('messages', {
      name: 'Ledgora',
      importance: AndroidImportance.DEFAULT,
    });
    return (await getDevicePushTokenAsync()).data;
  },
  forget() {
    const steps = [dismissAllNotificationsAsync(), unregisterForNotificationsAsync()];
    forgetting = Promise.allSettled([forgetting, ...steps]);
    return Promise.all(steps);
  },
  onTokenChange(listener) {
    const subscription = addPushTokenListener(({ data }) => listener(data));
    return () => subscription.remove();
  },
  onMessage(listener) {
    const subscription = addNotificationReceivedListener((one) => listener(messageOf(one)));
    return () => subscription.remove();
  },
  onOpened(listener) {
    const subscription = addNotificationResponseReceivedListener((one) => {
      // Otherwise it would count as the one that launched the app when the whole app is rendered again.
      clearLastNotificationResponse();
      listener(messageOf(one.notification));
    });
    return () => subscription.remove();
  },
  async getInitialMessage() {
    const response = getLastNotificationResponse();
    clearLastNotificationResponse();
    return response && messageOf(response.notification);
  },
};
