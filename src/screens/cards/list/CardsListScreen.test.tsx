import type { Service } from '@ledgora/local-service';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, changeAnswers, openInApp, press } from '#testing';

const open = () => act(async () => navigationRef.dispatch(CommonActions.navigate('Cards')));

test('the list shows how many cards there are, and an active card opens its page', async () => {
  await openInApp('Cards');
  await screen.findByText('2 virtual · 1 physical');
  // The account has a physical card already.
  expect(screen.queryByRole('button', { name: 'Add card' })).not.toBeOnTheScreen();
  await press('Open physical card, Physical ·· 4417');
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'Card',
    params: { cardId: '8841207' },
  });
});

test('a card that is ordered from the list spends from the primary account', async () => {
  const { service } = await openInApp('Cards', undefined, {
    as: 'rare',
    business: 'Paperless Press',
    prepare({ service }) {
      const { accounts } = businessOf(service, 'Paperless Press').ledger;
      if (accounts[0]) accounts.unshift({ ...accounts[0], id: '7400999', primary: false });
    },
  });
  await press('Add card');
  await fireEvent.press(await screen.findByRole('menuitem', { name: 'Ship physical card' }));
  for (const [field, text] of [
    ['Address', '12 Long Wharf'],
    ['City', 'Portland'],
    ['State', 'ME'],
    ['ZIP code', '04101'],
  ] as const)
    await fireEvent.changeText(await screen.findByLabelText(field), text);
  await press('Save');
  await press('Ship card');
  await screen.findByText('2 virtual · 1 physical');
  const { cards } = businessOf(service, 'Paperless Press');
  const ordered = cards.find(({ kind }) => kind === 'physical');
  expect(ordered?.accountId).toBe('7400311');
});

test('a user without cards sees an error and can retry', async () => {
  await openInApp('Cards', undefined, { business: 'Harbor Roastery' });
  await screen.findByText('Unable to load content');
  expect(screen.queryByRole('button', { name: 'Add card' })).not.toBeOnTheScreen();
  await screen.findByRole('button', { name: 'Retry' });
});

test('a cached list without cards shows no error while it reloads', async () => {
  const turnAll = (to: 'canceled' | 'active', { world }: Service) => {
    const cards = world.people
      .flatMap((person) => world.bank.businessesOf(person))
      .flatMap((business) => business.cards);
    for (const card of cards) card.status = to;
  };
  const { service, change } = await openInApp('Cards', undefined, {
    prepare: ({ service }) => turnAll('canceled', service),
  });
  await screen.findByText('Unable to load content');
  await press('Back');
  turnAll('active', service);
  change({ operations: { GetCardsList: 'slow' } });
  await open();
  await screen.findByTestId('loadingSpinner');
  expect(screen.queryByText('Unable to load content')).not.toBeOnTheScreen();
  await screen.findByText(/^\d virtual/);
});

test('known cards stay visible when the bank’s answer lacks them', async () => {
  const { service } = await openInApp('Cards');
  await screen.findByText('2 virtual · 1 physical');
  await press('Back');
  changeAnswers(service, 'GetCardsList', (answer) => {
    answer.data.business.userCardHolder = null;
    answer.errors = [{ message: 'No cards today' }];
  });
  await open();
  await screen.findByText(/^Couldn't refresh/);
  expect(screen.getByText('2 virtual · 1 physical')).toBeVisible();
});
