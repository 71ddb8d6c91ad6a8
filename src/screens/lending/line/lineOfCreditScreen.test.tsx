import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, changeAnswers, openInApp, press, returnToApp } from '#testing';

async function openLine(business: string) {
  const app = await openInApp('Main', { screen: 'Wallet' }, { business });
  const params = { screen: 'Wallet', params: { screen: 'FundaraLineBalance' } };
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Main', params)));
  return { ...app, draws: businessOf(app.service, business).credit?.draws ?? [] };
}

const amounts = () =>
  screen.getAllByText(/^\$[\d,]+\.\d\d$/).map(({ props }) => [props.children].flat().join(''));

test('the line of credit and its draws show what is owed, and a draw shows how that adds up', async () => {
  await openLine('Harbor Coffee');
  await screen.findByLabelText(/^Second grinder, .+, \$3,860\.00/);
  expect(amounts()).toEqual(['$7,360.00', '$3,860.00', '$3,500.00', '$7,360.00']);
  await press('Second grinder');
  await screen.findByText('Amount funded');
  expect(amounts()).toEqual(['$3,860.00', '$6,000.00', '$118.40']);
});

test('past draws are shown from all pages, and an error if they can’t be loaded', async () => {
  const { change } = await openLine('Lindqvist Prints');
  await screen.findByRole('button', { name: 'Show more' });
  change({ operations: { FundaraLineAccountOverview: [500] } });
  await press('View past draws');
  await screen.findByText(/^We couldn't load your line of credit/);

  await press('View past draws');
  await waitFor(() => expect(screen.getAllByText('Failed')).toHaveLength(3));
  expect(screen.getAllByText('Denied')).toHaveLength(2);
});

test('the balances of all shown draws are reloaded when the user returns to the app', async () => {
  const { change, draws } = await openLine('Lindqvist Prints');
  await press('Show more');
  const [, second, , , , , , , , , , twelfth] = draws;
  await screen.findByRole('button', { name: twelfth?.name });
  const owed = () => screen.getAllByText(/^\$[\d,]+\.\d\d$/)[0]?.props.children;
  const before = owed();
  if (second) second.repaidCents += 100_00;

  await returnToApp();
  await waitFor(() => expect(owed()).not.toBe(before));
  expect(screen.getByRole('button', { name: twelfth?.name })).toBeOnTheScreen();

  // If they can't be read, they follow when the network is back.
  const later = owed();
  if (second) second.repaidCents += 100_00;
  change({ operations: { FundaraLineAccountOverview: ['missingPermission'] } });
  await returnToApp();
  await screen.findByText(/^Couldn't refresh/);
  deviceSimulator.network.set('off');
  deviceSimulator.network.set('on');
  await waitFor(() => expect(owed()).not.toBe(later));
});

test('a debt that the bank can’t read stays, and the user is told, also when the page opens again', async () => {
  const { service } = await openLine('Harbor Coffee');
  await screen.findByLabelText(/^Second grinder/);
  changeAnswers(service, 'FundaraLineAccountOverview', (answer) => {
    answer.data.toravelAccount.outstandingBalance = null;
    const path = ['toravelAccount', 'outstandingBalance'];
    answer.errors = [{ message: 'Unavailable', path }];
  });
  await returnToApp();
  const toast = await screen.findByText(/^Couldn't refresh/);
  expect(amounts()[0]).toBe('$7,360.00');

  await press('Back');
  await waitFor(() => expect(toast).not.toBeOnTheScreen(), { timeout: 30_000 });
  const params = { screen: 'Wallet', params: { screen: 'FundaraLineBalance' } };
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Main', params)));
  await screen.findByText(/^Couldn't refresh/);
  expect(amounts()[0]).toBe('$7,360.00');
});
