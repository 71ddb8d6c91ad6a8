import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { eventsOf, openInApp } from '#testing';

const remove = async (name: string) => {
  const row = await screen.findByLabelText(name);
  const actionName = `Delete ${name.replace(',', '')}`;
  await fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName } });
};

test('accounts can be deleted, and after the last one the page offers to link another', async () => {
  const { change, service } = await openInApp('LinkedAccounts', undefined, {
    prepare: ({ change }) => change({ operations: { DeleteLinkedAccount: 'userError' } }),
  });
  await remove('Casco Savings, ·· 0384');
  expect(await screen.findByText(/^There was a problem deleting/)).toBeOnTheScreen();
  expect(screen.getByText('Casco Savings')).toBeOnTheScreen();
  expect(deviceSimulator.announcements.get()).toEqual([]);

  // Reloading the list fails, but the deleted account still disappears.
  change({ operations: { LinkedAccountsScreen: 500 } });
  await remove('Casco Savings, ·· 0384');
  await waitFor(() => expect(screen.queryByText('Casco Savings')).not.toBeOnTheScreen());
  await waitFor(() => expect(deviceSimulator.announcements.get()).toEqual(['Deleted']));
  expect(screen.queryByText(/^There was a problem deleting/)).not.toBeOnTheScreen();

  // The answer gets lost, but the list no longer has the account.
  change({ operations: { DeleteLinkedAccount: 'answerLost' } });
  await remove('First Coast Bank, ·· 6620');
  expect(await screen.findByText(/^Link accounts at other banks/)).toBeOnTheScreen();
  await waitFor(() => expect(screen.getByRole('button', { name: 'Link account' })).toBeEnabled());
  expect(screen.queryByText(/^There was a problem deleting/)).not.toBeOnTheScreen();
  change({ operations: {} });
  await fireEvent.press(await screen.findByRole('button', { name: 'Link account' }));
  expect(await screen.findByText('Dockside Bank')).toBeOnTheScreen();

  await act(async () => {});
  expect(await eventsOf(service, 'ledgora_mobile_external_account_delete/2.0')).toMatchObject([
    { action_success: false },
    { action_success: true },
    { action_success: true },
  ]);
});

test('another account can be linked when a failed one turns out to be connected', async () => {
  const { change } = await openInApp('LinkedAccounts');
  // The first account may be visible before its press has ended.
  const ready = { name: 'Link account', disabled: false, busy: false };
  const link = async () => fireEvent.press(await screen.findByRole('button', ready));
  expect(await screen.findByText('Casco Savings')).toBeVisible();
  // Checking the list fails, too; a moment later the reloaded list has the account.
  change({ operations: { ConnectExternalAccount: ['answerLost'], LinkedAccountsScreen: [500] } });
  await link();
  await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
  await screen.findByText('Dockside Bank');
  await link();
  await waitFor(() => expect(screen.getAllByText('Dockside Bank')).toHaveLength(2));
});
