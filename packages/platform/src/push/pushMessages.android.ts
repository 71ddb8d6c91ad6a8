import {
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  addPushTokenListener,
  clearLastNotificationResponse,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';
import type { PushMessage, PushMessages } from './pushMessages';

const messageOf = ({ request: { content } }: Notification): PushMessage => ({
  title: content.title ?? undefined,
  body: content.body ?? undefined,
  data: content.data,
});

export const pushMessages: PushMessages = {
  getToken: async () => (await getDevicePushTokenAsync()).data,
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
      // Or it would count as the one that launched the app when the app's tree is drawn anew.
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
