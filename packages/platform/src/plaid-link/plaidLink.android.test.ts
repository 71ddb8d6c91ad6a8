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
