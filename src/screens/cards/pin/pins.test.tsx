import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp } from '#testing';

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const tap = async (key: string) => fireEvent.press(await screen.findByLabelText(key));
async function enter(digits: string) {
  for (const digit of digits) await tap(digit);
  await press('Continue');
}
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

describe('a card that has been delivered', () => {
  const cardId = '8850254';
  const last4 = '8973';
  const activated = 'Your card has been activated and is ready to use';

  async function open(operations = {}) {
    const { service } = await openInApp(
      'ActivateCard',
      { cardId },
      { business: 'Lindqvist Prints', prepare: ({ change }) => change({ operations }) },
    );
    const { bank, people } = service.world;
    const cards = people.flatMap((person) => bank.businessesOf(person)).flatMap((b) => b.cards);
    return cards.find(({ id }) => id === cardId);
  }

  test('works once its holder has shown that they have it, and chosen a PIN', async () => {
    const card = await open();
    await enter('1234');
    await screen.findByText("The digits entered don't match your card");
    for (const _digit of '1234') await tap('Delete');
    expect(screen.queryByText("The digits entered don't match your card")).toBeNull();
    await enter(last4);

    await screen.findByText(/^Enter a 4-digit PIN/);
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0043');
    await screen.findByText("The PINs don't match. Try again");
    expect(card?.status).toBe('inactive');

    await screen.findByText(/^Enter a 4-digit PIN/);
    expect(screen.getByRole('button', { name: 'Continue' })).toBeDisabled();
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0042');
    expect(await screen.findByText(activated)).toBeOnTheScreen();
    expect(card?.status).toBe('active');
  });

  test('works although the answer got lost, and nobody could be asked at first', async () => {
    const card = await open({
      BankingSetCardPinAndActivate: ['answerLost'],
      GetActivateCard: ['cut'],
    });
    await enter(last4);
    await screen.findByText(/^Enter a 4-digit PIN/);
    await enter('0042');
    await screen.findByText(/^Re-enter your PIN/);
    await enter('0042');
    await screen.findByText('Card activation failed, please try again.');
    expect(card?.status).toBe('active');
    await press('Continue');
    expect(await screen.findByText(activated)).toBeOnTheScreen();
  });
});

async function choosePin() {
  await screen.findByText('Choose a PIN');
  await enter('0042');
  await screen.findByText('Re-enter your PIN');
  await enter('0042');
}

test('without two-step authentication no PIN leaves the phone', async () => {
  const { service } = await openInApp('ResetPin', { cardId: '8720344' }, { as: 'solo' });
  const asked: string[] = [];
  deviceSimulator.network.connect((request) => {
    asked.push(request.url);
    return service.fetch(request);
  });
  await choosePin();
  await screen.findByText('Set up two-step authentication');
  await press('Close');
  await press('Continue');
  await screen.findByText('Set up two-step authentication');
  expect(asked.filter((url) => /issuer|BankingSetPin/.test(url))).toEqual([]);
});

test('a PIN that failed is sent again, and closes no other page than its own', async () => {
  const { change } = await openInApp('ResetPin', { cardId: '8841207' });
  change({ files: { cardKey: [500] }, operations: { BankingSetPin: ['slow'] } });
  await choosePin();
  await screen.findByText('Resetting PIN failed, please try again.');

  await press('Continue');
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Settings')));
  expect(await screen.findByText('Your PIN has been updated')).toBeOnTheScreen();
  await waitFor(() => expect(pages()).toEqual(['Main', 'Settings']));
});
