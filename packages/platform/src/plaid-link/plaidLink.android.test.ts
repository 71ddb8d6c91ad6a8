import { appState } from '../app-state/simulatedAppState';
import { plaidLink } from './plaidLink.android';

const mockOpen = jest.fn(async () => {});
// The SDK without a connection: a session that waits until Link has loaded is never created.
jest.mock('react-native-plaid-link-sdk', () => ({
  createPlaidLinkSession: () => new Promise(() => {}),
  createPlaidIdentityVerificationSession: async () => ({ open: mockOpen }),
}));

test('Link opens without a connection, and shows the error itself', async () => {
  void plaidLink.create({ token: 'link-token' }).open({ onSuccess() {}, onExit() {} });
  await new Promise((resolve) => setTimeout(resolve));
  expect(mockOpen).toHaveBeenCalledTimes(1);
});

test('a user who left Link for another app and returns by the app’s icon has left it', async () => {
  jest.useFakeTimers();
  const onExit = jest.fn();
  await plaidLink.create({ token: 'link-token' }).open({ onSuccess() {}, onExit });
  appState.set('background');
  jest.advanceTimersByTime(60_000);
  appState.set('active');
  expect(onExit).not.toHaveBeenCalled();
  jest.advanceTimersByTime(3000);
  expect(onExit).toHaveBeenCalledWith({});
  jest.useRealTimers();
});
