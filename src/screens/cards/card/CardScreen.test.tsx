import { type Controls, type Service, samplePassword } from '@ledgora/local-service';
import { Observability } from '@ledgora/observability';
import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { changeAnswers, holdRequests, openInApp, press, recreateActivity } from '#testing';

const page = () => navigationRef.getCurrentRoute();

afterEach(() => jest.restoreAllMocks());

const physical = { cardId: '8841207' };
const failure = 'Something went wrong. Please try again.';

/** Finds a card in the bank's records. */
function cardAt({ world: { bank, people } }: Service, cardId: string) {
  const cards = people.flatMap((person) => bank.businessesOf(person)).flatMap((b) => b.cards);
  const card = cards.find(({ id }) => id === cardId);
  if (!card) throw new Error(`There is no card ${cardId}`);
  return card;
}
async function openCard(operations: Controls['operations'] = {}) {
  const { service } = await openInApp('Card', physical, {
    prepare: ({ change }) => change({ operations }),
  });
  return { statusAtBank: () => cardAt(service, physical.cardId).status };
}

test('a card can be locked and unlocked, and its page shows the status', async () => {
  const { statusAtBank } = await openCard();
  await press('Lock');
  await screen.findByText('Purchases are declined while card is locked.');
  expect(statusAtBank()).toBe('locked');
  await press('Unlock');
  await screen.findByRole('button', { name: 'Lock' });
  expect(statusAtBank()).toBe('active');
  // Screen readers announce both changes.
  await waitFor(() =>
    expect(deviceSimulator.announcements.get()).toEqual(['Card locked.', 'Card unlocked.']),
  );
});

test.each([
  ['virtual', '8841936', ['Replace card']],
  ['physical', '8841207', ['Replace card', 'Reset PIN', 'Spend limits']],
])('the menu of a %s card offers its actions', async (_kind, cardId, actions) => {
  await openInApp('Card', { cardId });
  await press('More');
  await screen.findByRole('menuitem', { name: 'Replace card' });
  const items = screen.getAllByRole('menuitem').map((item) => item.props.accessibilityLabel);
  expect(items).toEqual(actions);
});

test('a second tap on "Lock" doesn’t unlock the card again', async () => {
  await openCard();
  await screen.findByRole('button', { name: 'Lock' });
  deviceSimulator.settlingTime.set(1);
  // Stops the clock, so that both taps count as one double tap.
  jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now());
  await press('Lock');
  await press('Unlock');
  expect(screen.getByRole('button', { name: 'Unlock' })).toBeEnabled();
});

test('locking and unlocking succeed even if the answers get lost', async () => {
  await openCard({ BankingLockCard: ['answerLost'], BankingUnlockCard: ['answerLost'] });
  await press('Lock');
  await press('Unlock');
  await screen.findByRole('button', { name: 'Lock' });
  expect(screen.queryByText(failure)).not.toBeOnTheScreen();
});

test('a lock without an answer is recognised at the next attempt', async () => {
  const { statusAtBank } = await openCard({
    BankingLockCard: ['answerLost'],
    GetActivateCard: ['cut'],
  });
  await press('Lock');
  await screen.findByText(failure);
  expect(statusAtBank()).toBe('locked');
  // The bank refuses to lock a card that is locked already.
  await press('Lock');
  await screen.findByRole('button', { name: 'Unlock' });
  expect(screen.queryByText('Only an active card can be locked.')).not.toBeOnTheScreen();
});

test('an outdated answer that arrives after the lock doesn’t show the card as unlocked', async () => {
  const { service } = await openInApp('Card', physical);
  await screen.findByRole('button', { name: 'Lock' });
  await press('Back');
  let deliver = () => {};
  const delivery = new Promise<void>((resolve) => {
    deliver = resolve;
  });
  let hasAskedAgain = false;
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (request.url.includes('GetCardV3')) await delivery;
    if (request.url.includes('GetActivateCard')) hasAskedAgain = true;
    return answer;
  });
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Card', physical)));
  await press('Lock');
  await screen.findByRole('button', { name: 'Unlock' });
  deliver();
  await waitFor(() => expect(hasAskedAgain).toBe(true));
  await screen.findByRole('button', { name: 'Unlock' });
});

test('a second lock is sent only after the first one was answered', async () => {
  const { service } = await openInApp('Card', physical);
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  let locks = 0;
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('BankingLockCard')) {
      locks += 1;
      if (locks === 1) await free;
    }
    return service.fetch(request);
  });
  // Not awaited: each press ends only with the bank's answer.
  void press('Lock');
  await waitFor(() => expect(locks).toBe(1));
  await press('Back');
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Card', physical)));
  void press('Lock');
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(locks).toBe(1);
  letGo();
  await screen.findByRole('button', { name: 'Unlock' });
  await waitFor(() => expect(locks).toBe(2));
  expect(screen.queryByText('Only an active card can be locked.')).not.toBeOnTheScreen();
});

test.each<[string, Controls['operations'], string | RegExp]>([
  ['fails', { BankingLockCard: [500] }, failure],
  ['is refused', { BankingLockCard: ['userError'] }, /^We couldn’t do this right now/],
])('a lock that %s leaves the card as it is', async (_what, operations, message) => {
  const { statusAtBank } = await openCard(operations);
  await press('Lock');
  await screen.findByText(message);
  expect(statusAtBank()).toBe('active');
  await screen.findByRole('button', { name: 'Lock' });
});

test('a card can be locked while the bank can’t read its transactions', async () => {
  await openInApp('Card', physical, {
    prepare({ service }) {
      changeAnswers(service, 'GetCardV3', (answer) => {
        answer.data.business.transactionFeedV3 = null;
        answer.errors = [{ message: 'No connection' }];
      });
    },
  });
  await press('Lock');
  await screen.findByRole('button', { name: 'Unlock' });
  expect(screen.queryByText('No transactions to show')).not.toBeOnTheScreen();
});

test('an error while locking a card is logged, also when the bank sends its own message', async () => {
  const { service } = await openInApp('Card', physical, {
    prepare: ({ change }) => change({ operations: { BankingLockCard: 'userError' } }),
  });
  changeAnswers(service, 'BankingLockCard', (answer) => {
    answer.errors = [{ message: 'No connection' }];
  });
  const logged = jest.spyOn(Observability.logger, 'error');
  await press('Lock');
  await screen.findByText(/^We couldn’t do this right now/);
  expect(logged).toHaveBeenCalledWith(expect.objectContaining({ message: 'Error locking card' }));
});

test('a card that was replaced on the web is shown as canceled when the user returns', async () => {
  const { service } = await openInApp(
    'Card',
    { cardId: '8850133' },
    { business: 'Lindqvist Prints' },
  );
  await press(/^This card expires soon\. .*, Order a replacement card$/);
  await waitFor(() => expect(deviceSimulator.links.opened.get()).toHaveLength(1));
  await act(async () => deviceSimulator.appState.set('background'));
  Object.assign(cardAt(service, '8850133'), { status: 'canceled', cancellationReason: 'lost' });
  await act(async () => deviceSimulator.appState.set('active'));
  await screen.findByText('Canceled');
  expect(screen.queryByRole('button', { name: 'Lock' })).not.toBeOnTheScreen();
});

test.each([
  ['8850199', 'lost', /^Activate your replacement card to continue spending$/],
  ['8850133', 'about to expire', /^Your current card works until .* avoid interruptions$/],
])('card %s, which is %s, shows why to activate its replacement', async (cardId, _how, text) => {
  await openInApp(
    'Card',
    { cardId },
    {
      business: 'Lindqvist Prints',
      prepare({ service }) {
        // Makes a delivered card the replacement of this one.
        const next = cardAt(service, '8850232');
        next.replacementForId = cardId;
        if (next.delivery) next.delivery.status = 'delivered';
      },
    },
  );
  await screen.findByText(text);
});

test('a replacement card whose day has passed counts as delivered', async () => {
  await openInApp(
    'Card',
    { cardId: '8850199' },
    {
      business: 'Lindqvist Prints',
      prepare({ service }) {
        const expected = new Date(Date.now() - 72 * 60 * 60 * 1000);
        Object.assign(cardAt(service, '8850232').delivery ?? {}, { status: 'shipped', expected });
      },
    },
  );
  await screen.findByText('Activate your replacement card to continue spending');
});

test('a replacement card without a carrier is shown as on the way', async () => {
  await openInApp(
    'Card',
    { cardId: '8850199' },
    {
      business: 'Lindqvist Prints',
      prepare({ service }) {
        delete cardAt(service, '8850232').delivery?.carrier;
      },
    },
  );
  await screen.findByRole('button', {
    name: 'Replacement card on the way, Activate replacement card',
  });
});

test('the actions of a card require two-step authentication', async () => {
  await openInApp('Card', { cardId: '8720344' }, { as: 'solo' });
  for (const name of ['Lock', 'Details', 'Add to Google Wallet']) {
    await press(name);
    await screen.findByText('Set up two-step authentication');
    await press('Close');
    await waitFor(() =>
      expect(screen.queryByText('Set up two-step authentication')).not.toBeOnTheScreen(),
    );
  }
  expect(page()?.name).toBe('Card');

  deviceSimulator.login.set('noBrowser');
  await press('Lock');
  await press('Set up');
  await screen.findByText('No internet browser found');
});

test('deactivated cards can be viewed, but have no actions', async () => {
  await openInApp('Card', physical, { prepare: ({ change }) => change({ cardsDisabled: true }) });
  await screen.findByText(/^Due to inactivity, .* has been deactivated/);
  await screen.findByText('Recent transactions');
  for (const name of ['Lock', 'More', 'Add to Google Wallet'])
    expect(screen.queryByRole('button', { name })).not.toBeOnTheScreen();
});

test('an unknown card shows an error, and the user can go back', async () => {
  await openInApp('Card', { cardId: '1' });
  await screen.findByText('Unable to load content');
  await press('Back');
  await waitFor(() => expect(page()?.name).not.toBe('Card'));
});

test.each([
  ['during an identity check', 'push', 'Authentication in progress'],
  ['after somebody else has signed in for an identity check', 'browser', "Email doesn't match"],
  ['before the bank asked for an identity check', 'push', undefined],
] as const)(
  'a card can be locked after Android has closed the app %s',
  async (_time, stepUp, sign) => {
    const { service, change } = await openInApp('Card', physical);
    change({ stepUp });
    deviceSimulator.login.set({ email: 'solo@harbor.example', password: samplePassword });
    const lock = holdRequests(service, 'operation=BankingLockCard');
    if (sign) lock.letGo();
    void press('Lock');
    await waitFor(() => expect(lock.count()).toBe(1));
    if (sign) await screen.findByText(sign);
    await recreateActivity();
    await act(async () => lock.letGo());
    change({ stepUp: 'none' });
    await press('Log in with Vendrix');
    await screen.findByLabelText(/^Your balance is/);
    await act(async () => navigationRef.navigate('Card', physical));
    await press('Lock');
    await screen.findByRole('button', { name: 'Unlock' });
  },
);
