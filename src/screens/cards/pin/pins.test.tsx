import { InMemoryCache } from '@apollo/client';
import type { Service } from '@ledgora/local-service';
import { deviceSimulator, screenReader } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef, resetNavigation } from '#core/navigation';
import { holdRequests, holdTimers, openInApp, press } from '#testing';

afterEach(() => jest.restoreAllMocks());

const tap = async (key: string) => fireEvent.press(await screen.findByLabelText(key));
async function enter(digits: string) {
  for (const digit of digits) await tap(digit);
  await press('Continue');
}
/** Collects all requests from now on. */
function watchNetwork({ fetch }: Service) {
  const sent: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    sent.push(`${request.url} ${await request.clone().text()}`);
    return fetch(request);
  });
  return sent;
}
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/**
 * Opens a page for a card that was delivered. Where only its PIN can be changed, the card is active
 * already.
 */
async function openDelivered(page: 'ActivateCard' | 'ResetPin', operations = {}) {
  const cardId = '8850254';
  const cards = ({ world: { bank, people } }: Service) =>
    people.flatMap((person) => bank.businessesOf(person)).flatMap((one) => one.cards);
  const { service } = await openInApp(
    page,
    { cardId },
    {
      business: 'Lindqvist Prints',
      prepare({ service, change }) {
        change({ operations });
        for (const card of cards(service))
          if (card.id === cardId && page === 'ResetPin') card.status = 'active';
      },
    },
  );
  const card = cards(service).find(({ id }) => id === cardId);
  if (!card) throw new Error('The card has gone');
  return { service, card };
}

describe('a card that has been delivered', () => {
  const last4 = '8973';
  const activated = 'Your card has been activated and is ready to use';
  const open = (operations = {}) => openDelivered('ActivateCard', operations);

  test('is activated by its last four digits and a new PIN', async () => {
    const remember = jest.spyOn(InMemoryCache.prototype, 'write');
    const { service, card } = await open();
    const sent = watchNetwork(service);
    await enter('1234');
    await screen.findByText("The digits entered don't match your card");
    for (const _digit of '1234') await tap('Delete');
    expect(screen.queryByText("The digits entered don't match your card")).not.toBeOnTheScreen();
    await enter(last4);

    // It has the focus, so screen readers say which code is asked for now.
    await screen.findByLabelText('Enter a 4-digit PIN for this card, Digit 1 of 4');
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0043');
    // Screen readers read an alert out at once.
    await screen.findByRole('alert', { name: "The PINs don't match. Try again" });
    expect(card.status).toBe('inactive');

    await screen.findByText(/^Enter a 4-digit PIN/);
    await screen.findByRole('button', { name: 'Continue', disabled: true });
    await enter('0044');
    await screen.findByText(/^Re-enter your PIN/);
    await screen.findByRole('button', { name: 'Continue', disabled: true });
    await act(async () => deviceSimulator.backButton.press());
    await screen.findByText(/^Enter a 4-digit PIN/);
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0042');
    expect(await screen.findByText(activated)).toBeOnTheScreen();
    expect(card).toMatchObject({ status: 'active', pin: '0042' });

    const thatSay = (digits: string) =>
      sent.filter((text) => new RegExp(`(?<![\\w-])${digits}(?![\\w-])`).test(text));
    expect(thatSay('0042')).toEqual([]);
    expect(thatSay(last4)).toEqual([
      expect.stringContaining('BankingValidateCardLast4'),
      expect.stringContaining('BankingSetCardPinAndActivate'),
    ]);
    const remembers = (text: string) =>
      remember.mock.contexts.some((cache) => JSON.stringify(cache.extract()).includes(text));
    expect(remembers('BankingCard:')).toBe(true);
    expect(remembers('validateCardLast4')).toBe(false);
  });

  test('is activated at the second attempt when the first answer got lost', async () => {
    const { card } = await open({
      BankingValidateCardLast4: ['cut'],
      BankingSetCardPinAndActivate: ['answerLost'],
      GetActivateCard: ['cut'],
    });
    await enter(last4);
    await screen.findByText(/^We couldn't verify your card/);
    await press('Continue');
    await screen.findByText(/^Enter a 4-digit PIN/);
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0042');
    await screen.findByText('Card activation failed, please try again.');
    expect(card.status).toBe('active');
    await press('Continue');
    expect(await screen.findByText(activated)).toBeOnTheScreen();
  });

  test('gets the PIN that was typed last, even if it was active already', async () => {
    const { card } = await open({ BankingSetCardPinAndActivate: ['cut'] });
    // The state after an earlier attempt whose answer got lost.
    Object.assign(card, { status: 'active', pin: '1111' });
    await enter(last4);
    await screen.findByText(/^Enter a 4-digit PIN/);
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0042');
    await screen.findByText(activated);
    expect(card.pin).toBe('0042');
  });
});

const aMoment = () => act(() => new Promise((resolve) => setTimeout(resolve, 300)));

async function choosePin() {
  await screen.findByText('Choose a PIN');
  await enter('0042');
  await screen.findByText('Re-enter your PIN');
  await enter('0042');
}

test('TalkBack stays on the keypad, which names the next cell', async () => {
  jest.spyOn(screenReader, 'get').mockReturnValue(true);
  const { focus } = jest.requireActual('@react-native/jest-preset/jest/MockNativeMethods').default;
  await openInApp('ResetPin', { cardId: '8841207' });
  await screen.findByText('Choose a PIN');
  focus.mockClear();
  for (const digit of '0042') await tap(digit);
  expect(focus).not.toHaveBeenCalled();
  expect(deviceSimulator.announcements.get()).toEqual([2, 3, 4].map((n) => `Digit ${n} of 4`));
});

test('without two-step authentication no PIN leaves the phone', async () => {
  const { service } = await openInApp('ResetPin', { cardId: '8720344' }, { as: 'solo' });
  const sent = watchNetwork(service);
  await choosePin();
  await screen.findByText('Set up two-step authentication');
  await press('Close');
  await press('Continue');
  await screen.findByText('Set up two-step authentication');
  expect(sent.filter((text) => /issuer|BankingSetPin/.test(text))).toEqual([]);
});

test('a PIN that failed can be sent again, and a page opened meanwhile stays open', async () => {
  const { change } = await openInApp('ResetPin', { cardId: '8841207' });
  change({ files: { cardKey: [500] }, operations: { BankingSetPin: ['answerLost', 'slow'] } });
  await choosePin();
  await screen.findByText('Resetting PIN failed, please try again.');

  // Not awaited: the press ends only with the bank's answer.
  void press('Continue');
  await screen.findByText('Updating');
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Settings')));
  expect(await screen.findByText('Your PIN has been updated')).toBeOnTheScreen();
  await waitFor(() => expect(pages()).toEqual(['Main', 'Settings']));
});

async function resetPinAndClosePage(operations = {}) {
  const { service, change } = await openInApp('ResetPin', { cardId: '8841207' });
  change({ operations });
  const { letGo } = holdRequests(service, 'operation=BankingSetPin');
  await enter('0042');
  await screen.findByText('Re-enter your PIN');
  for (const digit of '0042') await tap(digit);
  // Not awaited: the press ends only with the bank's answer.
  void press('Continue');
  await screen.findByText('Updating');
  await act(async () => navigationRef.goBack());
  return letGo;
}

test('a switch to another business waits until the user has read that the PIN is set', async () => {
  const answer = await resetPinAndClosePage();
  await act(async () => navigationRef.navigate('SwitchProfileSheet'));
  void press(/^Harbor Roastery/);
  await screen.findByRole('button', { name: /^Harbor Roastery/, busy: true });
  answer();
  await screen.findByText('Your PIN has been updated');
  expect(pages()).toEqual(['Main', 'SwitchProfileSheet']);
});

/** How long a toast is shown. */
const toastMs = 3500;
const isSet = 'Your PIN has been updated';
test.each([
  ['that the PIN is set after a switch that could not wait', 'Main', {}, [isSet]],
  // The PIN may be set, so the app must not say that it failed.
  ['that the PIN may be set', undefined, { BankingSetPin: 'answerLost' }, [/^Network error/]],
  [
    'that the PIN may be set after such a switch',
    'Main',
    { BankingSetPin: 'answerLost' },
    [/^Network error/],
  ],
  ['nothing about the PIN after a logout', 'Welcome', {}, []],
] as const)('the user is told %s', async (_what, beginning, operations, messages) => {
  const answer = await resetPinAndClosePage(operations);
  if (beginning) await act(async () => resetNavigation(beginning));
  holdTimers(toastMs);
  answer();
  for (const text of messages) await screen.findByText(text);
  await aMoment();
  expect(screen.queryAllByText(/PIN (has|failed)|^Network error/)).toHaveLength(messages.length);
});

test.each([
  ['ResetPin', '/v1/keys'],
  ['ResetPin', 'BankingSetPin'],
  // This answer says that the card is active already. Then its PIN is set by a request of its own.
  ['ActivateCard', 'GetActivateCard'],
] as const)(
  'a delayed request doesn’t overwrite the PIN that was chosen last (%s, %s)',
  async (page, late) => {
    const { service, card } = await openDelivered(page, {
      BankingSetCardPinAndActivate: ['answerLost'],
    });
    let letGo = () => {};
    const free = new Promise<void>((resolve) => {
      letGo = resolve;
    });
    let isHeld = false;
    deviceSimulator.network.connect(async (request) => {
      if (!isHeld && request.url.includes(late)) {
        isHeld = true;
        await free;
      }
      return service.fetch(request);
    });
    async function choose(pin: string) {
      await screen.findByText(/^(Choose|Enter) a .*PIN/);
      await enter(pin);
      await screen.findByText(/^Re-enter your PIN/);
      for (const digit of pin) await tap(digit);
      // Not awaited: the press ends only with the bank's answer.
      void press('Continue');
    }
    if (page === 'ActivateCard') await enter(card.last4);
    await choose('1111');
    await waitFor(() => expect(isHeld).toBe(true));
    await act(async () => navigationRef.goBack());
    await act(async () => navigationRef.navigate('ResetPin', { cardId: card.id }));
    await choose('2222');
    await aMoment();
    holdTimers(toastMs);
    letGo();
    await screen.findByText('Your PIN has been updated');
    await aMoment();
    expect(card.pin).toBe('2222');
    expect(screen.getAllByText(/^Your (PIN|card) has been/)).toHaveLength(1);
  },
);
