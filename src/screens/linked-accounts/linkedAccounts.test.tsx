import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { eventsOf, openInApp } from '#testing';

const remove = async (name: string) => {
  const row = await screen.findByLabelText(name);
  const actionName = `Delete ${name.replace(',', '')}`;
  await fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName } });
};

test('an account is deleted once the bank lets it go; the last one leaves an invitation', async () => {
  const { change, service } = await openInApp('LinkedAccounts', undefined, {
    prepare: ({ change }) => change({ operations: { DeleteLinkedAccount: 'userError' } }),
  });
  await remove('Casco Savings, ·· 0384');
  expect(await screen.findByText(/^There was a problem deleting/)).toBeOnTheScreen();
  expect(screen.getByText('Casco Savings')).toBeOnTheScreen();

  // The list that would come next fails: what is gone stays gone.
  change({ operations: { LinkedAccountsScreen: 500 } });
  await remove('Casco Savings, ·· 0384');
  await waitFor(() => expect(screen.queryByText('Casco Savings')).not.toBeOnTheScreen());
  expect(screen.queryByText(/^There was a problem deleting/)).not.toBeOnTheScreen();

  // Nobody hears that the last one has gone, but the list tells.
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

test('whoever sees the account that was said to have failed can link another one', async () => {
  const { change } = await openInApp('LinkedAccounts');
  // The first account may be seen before its press is over.
  const ready = { name: 'Link account', disabled: false, busy: false };
  const link = async () => fireEvent.press(await screen.findByRole('button', ready));
  expect(await screen.findByText('Casco Savings')).toBeVisible();
  // It can't be looked up, and comes with the list a moment later.
  change({ operations: { ConnectExternalAccount: ['answerLost'], LinkedAccountsScreen: [500] } });
  await link();
  await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
  await screen.findByText('Dockside Bank');
  await link();
  await waitFor(() => expect(screen.getAllByText('Dockside Bank')).toHaveLength(2));
});
