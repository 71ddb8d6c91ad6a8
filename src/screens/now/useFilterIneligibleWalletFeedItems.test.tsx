import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook } from '@testing-library/react-native';
import type { FeedItem, FeedItemOf } from './feedItems';
import { useFilterIneligibleWalletFeedItems } from './useFilterIneligibleWalletFeedItems';

const offer = (id: string, last4: string | null): FeedItemOf<'AddToWalletFeedItemV1'> => ({
  __typename: 'AddToWalletFeedItemV1',
  id,
  analyticsKey: id,
  dismissible: true,
  body: id,
  walletCard: {
    id,
    last4,
    kind: 'physical',
    status: 'active',
    brand: 'Visa',
    cardHolderName: null,
    account: null,
  },
  wallet: { walletType: 'google_pay', eligible: true, primaryAccountIdentifier: null },
});
const items: FeedItem[] = [
  offer('without digits', null),
  offer('held', '1111'),
  offer('new', '2222'),
  {
    __typename: 'RemediationFeedItemV1',
    id: 'other',
    analyticsKey: 'other',
    dismissible: false,
    title: '',
    body: '',
  },
];

beforeEach(() => {
  jest.useFakeTimers();
  deviceSimulator.reset();
  deviceSimulator.walletCards.set(['1111']);
});
afterEach(() => jest.useRealTimers());

test.each([
  ['by card', 0, ['new', 'other']],
  ['verify', 0, ['held', 'new', 'other']],
  ['no', 0, ['other']],
  ['error', 0, ['other']],
  ['crash', 0, ['other']],
  ['silent', 3000, ['other']],
] as const)('a wallet that answers "%s" holds the feed up for %d ms', async (answer, ms, shown) => {
  deviceSimulator.walletCheck.set(answer);
  const { result } = renderHook(() => useFilterIneligibleWalletFeedItems(items, 'first'));
  const ids = () => result.current[1].map(({ id }) => id);
  const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

  if (ms > 0) await wait(ms - 1);
  expect([result.current[0], ids()]).toEqual([true, ['other']]);
  await wait(1);
  expect([result.current[0], ids()]).toEqual([false, shown]);
});

test('each load asks the wallet again, and keeps its last answer until then', async () => {
  deviceSimulator.walletCheck.set('silent');
  const { result, rerender } = renderHook(
    (load: string) => useFilterIneligibleWalletFeedItems(items, load),
    { initialProps: 'first' },
  );
  const feed = () => [result.current[0], result.current[1].map(({ id }) => id)];
  const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  await wait(3000);
  expect(feed()).toEqual([false, ['other']]);

  deviceSimulator.walletCheck.set('by card');
  rerender('second');
  expect(feed()).toEqual([false, ['other']]);
  await wait(1);
  expect(feed()).toEqual([false, ['new', 'other']]);
});
