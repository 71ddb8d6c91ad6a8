import { pushMessages } from './pushMessages.android';

// The library keeps the last notification that was pressed until it is told to forget it.
jest.mock('expo-notifications', () => {
  let last: object | null = null;
  let token = 'former';
  return {
    AndroidImportance: {},
    setNotificationChannelAsync: async () => {},
    dismissAllNotificationsAsync: async () => {},
    async unregisterForNotificationsAsync() {
      await new Promise((resolve) => setTimeout(resolve, 10));
      token = 'next';
    },
    getDevicePushTokenAsync: async () => ({ data: token }),
    getLastNotificationResponse: () => last,
    clearLastNotificationResponse: () => void (last = null),
    addNotificationResponseReceivedListener(listener: (response: object) => void) {
      last = { notification: { request: { content: { title: 'Card locked', data: {} } } } };
      listener(last);
      return { remove() {} };
    },
  };
});

test('a notification that was pressed while the app ran doesn’t count as the one that launched it', async () => {
  const opened = jest.fn();
  pushMessages.onOpened(opened);
  expect(opened).toHaveBeenCalledWith({ title: 'Card locked', data: {} });
  expect(await pushMessages.getInitialMessage()).toBeNull();
});

test('a user who signs in while the previous token is still being deleted gets a new one', async () => {
  void pushMessages.forget();
  expect(await pushMessages.getToken()).toBe('next');
});
