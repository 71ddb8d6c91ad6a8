import { pushMessages } from './pushMessages.android';

// The library keeps the last notification that was pressed until it is told to forget it.
jest.mock('expo-notifications', () => {
  let last: object | null = null;
  return {
    getLastNotificationResponse: () => last,
    clearLastNotificationResponse: () => void (last = null),
    addNotificationResponseReceivedListener(listener: (response: object) => void) {
      last = { notification: { request: { content: { title: 'Card locked', data: {} } } } };
      listener(last);
      return { remove() {} };
    },
  };
});

test('a notification that was followed is not the one that launched the app', async () => {
  const opened = jest.fn();
  pushMessages.onOpened(opened);
  expect(opened).toHaveBeenCalledWith({ title: 'Card locked', data: {} });
  expect(await pushMessages.getInitialMessage()).toBeNull();
});
