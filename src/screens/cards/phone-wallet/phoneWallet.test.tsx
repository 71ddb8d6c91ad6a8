import type { Controls } from '@ledgora/local-service';
import { deviceSimulator, WalletProvisioningNativeModule } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { CardKind, CardStatus, CardWalletType } from '#core/schema';
import { openInApp } from '#testing';
import { getWalletBadge } from './walletBadges';

const sheet = {
  card: {
    id: '8841207',
    last4: '4417',
    kind: CardKind.Physical,
    status: CardStatus.Active,
    brand: 'Visa',
    holderName: 'Mara Lindqvist',
    account: { primary: true },
  },
  wallet: {
    walletType: CardWalletType.GooglePay,
    eligible: true,
    primaryAccountIdentifier: 'V-8841207',
  },
};
const failure = 'Something went wrong. Please try again.';
const add = async () =>
  fireEvent.press(await screen.findByRole('button', { name: 'Add to Google Wallet' }));

/** Opens the sheet, and collects the events that it reports to analytics. */
async function openSheet(operations: Controls['operations'] = {}, beforeKey = async () => {}) {
  const reported: [event: string, error?: string][] = [];
  const opened = Date.now();
  await openInApp('AddToWalletSheet', sheet, {
    prepare({ service, change }) {
      change({ operations });
      deviceSimulator.network.connect(async (request) => {
        const text = request.url.endsWith('/v1/produce') ? await request.clone().text() : '';
        const event = /add_to_wallet_(\w+)/.exec(text)?.[1];
        const { payload, metadata } = event ? JSON.parse(text) : {};
        // Skips events of an earlier test that are sent again.
        if (event && metadata.event_created_at_ms >= opened) reported.push([event, payload.error]);
        expect(text).not.toContain('4417');
        if (request.url.includes('CreateEphemeralKey')) await beforeKey();
        return service.fetch(request);
      });
    },
  });
  return reported;
}

test('a card is added to the wallet, and the sheet closes', async () => {
  const reported = await openSheet();
  await add();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
  expect(deviceSimulator.walletCards.get()).toEqual(['4417']);
  await waitFor(() => expect(reported).toEqual([['pressed'], ['completed']]));
});

test.each(['cancelled', 'USER_CANCELED'] as const)(
  'a user who cancels (%s) can try again',
  async (answer) => {
    const reported = await openSheet();
    deviceSimulator.walletAnswer.set(answer);
    await add();
    await waitFor(() => expect(reported).toEqual([['pressed']]));
    expect(screen.queryByText(failure)).not.toBeOnTheScreen();
    deviceSimulator.walletAnswer.set('add');
    await add();
    await waitFor(() => expect(deviceSimulator.walletCards.get()).toEqual(['4417']));
  },
);

test.each<[string, Controls['operations'], () => void, string]>([
  [
    'the bank gives no key',
    { CreateEphemeralKey: [500] },
    () => {},
    'Failed to add card to wallet',
  ],
  [
    'the wallet takes no cards',
    {},
    () => deviceSimulator.walletCheck.set('no'),
    'Cannot add card to wallet',
  ],
  [
    'its screens fail',
    {},
    () => deviceSimulator.walletAnswer.set('fail'),
    'Failed to add card to wallet',
  ],
])(
  'when %s, the sheet shows an error and stays open',
  async (_what, operations, prepare, error) => {
    const reported = await openSheet(operations);
    prepare();
    await add();
    await screen.findByText(failure);
    expect(navigationRef.getCurrentRoute()?.name).toBe('AddToWalletSheet');
    await waitFor(() => expect(reported).toEqual([['pressed'], ['completed', error]]));
  },
);

test('the wallet doesn’t open if the user closes the sheet before the bank has answered', async () => {
  await openSheet({}, async () => {
    await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  });
  await add();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
  expect(deviceSimulator.walletCards.get()).toEqual([]);
});

/**
 * Advances the fake time five times as fast as the real one, which leaves the local bank time to
 * answer.
 */
async function passUntil(isSo: () => boolean) {
  while (!isSo())
    await act(async () => {
      jest.advanceTimersByTime(100);
      await new Promise((go) => setTimeout(go, 20));
    });
}

test('the badge can be pressed again if the wallet never answers', async () => {
  const present = jest.spyOn(WalletProvisioningNativeModule, 'present');
  await openSheet();
  const badge = await screen.findByRole('button', { name: 'Add to Google Wallet' });
  // `performance` stays real: presses are ignored until some time has passed on that clock.
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['performance'] });
  deviceSimulator.walletAnswer.set('silent');
  // Not awaited: the press ends only with the wallet's answer.
  void fireEvent.press(badge);
  await passUntil(() => present.mock.calls.length === 1);
  await act(async () => jest.advanceTimersByTime(10_000));

  // The wallet's check doesn't answer either. Then its screens open all the same.
  deviceSimulator.walletCheck.set('silent');
  deviceSimulator.walletAnswer.set('add');
  void fireEvent.press(badge);
  await passUntil(() => deviceSimulator.walletCards.get().length === 1);
});
afterEach(() => jest.useRealTimers());

test.each([
  ['verify', true],
  ['no', false],
  ['error', false],
  ['crash', false],
] as const)('a wallet that says "%s" is offered the card: %s', async (answer, isOffered) => {
  await openInApp(
    'Card',
    { cardId: '8841207' },
    {
      prepare: () => deviceSimulator.walletCheck.set(answer),
    },
  );
  await screen.findByText('Recent transactions');
  if (isOffered) await add();
  else expect(screen.queryByRole('button', { name: 'Add to Google Wallet' })).not.toBeOnTheScreen();
  expect(deviceSimulator.walletCards.get()).toHaveLength(isOffered ? 1 : 0);
});

test.each([
  ['de-AT', 'Zu Google Wallet\nhinzufügen'],
  ['pt-PT', 'Adicionar à\nCarteira do Google'],
  ['pt', 'Add to\nGoogle Wallet'],
  ['zh-CN', 'Add to\nGoogle Wallet'],
])('the badge for %s', (locale, words) => {
  expect(getWalletBadge(locale)).toBe(words);
});
