import { CommonActions } from '@react-navigation/native';
import { act, screen } from '@testing-library/react-native';
import { navigationRef, type RouteParams } from '#core/navigation';
import { openInApp, press, talkBackFaults } from '#testing';

/** Pages with most pieces of the interface, and a text that each has once it is loaded. */
const pages: [keyof RouteParams, object | undefined, string | RegExp][] = [
  ['Main', { screen: 'Now' }, /^Earns/],
  ['Main', { screen: 'Timeline' }, 'Today'],
  ['Main', { screen: 'Wallet' }, 'Payroll'],
  ['Account', { bankAccountId: '7242025' }, 'Recent transactions'],
  ['AccountDetails', { bankAccountId: '7242025' }, 'Routing number'],
  ['PendingFunds', { bankAccountId: '7242025' }, 'Cash deposit'],
  ['LinkedAccounts', undefined, /^Casco Savings/],
  ['SwitchProfileSheet', undefined, 'Harbor Roastery'],
  ['Cards', undefined, /^2 virtual/],
  ['Card', { cardId: '8841207' }, 'Recent transactions'],
  ['ResetPin', { cardId: '8841207' }, 'Choose a PIN'],
  ['FundaraWithdraw', undefined, /available$/],
  ['MoveMoneySheet', { initialAction: 'transfer' }, 'Select destination'],
  ['Recipients', undefined, 'Eli Novak'],
  ['EditRecipient', { recipientId: '9301' }, 'Add payment method'],
  ['AddRecipient', undefined, /^ACH transfer/],
  ['Settings', undefined, 'Log out'],
];

test('TalkBack names each thing that it stops at, once, and offers no double tap in vain', async () => {
  await openInApp('Main');
  const faults: Record<string, string[]> = {};
  const look = (name: string) => {
    const found = talkBackFaults();
    if (found.length > 0) faults[name] = found;
  };
  for (const [name, params, text] of pages) {
    await act(async () => navigationRef.dispatch(CommonActions.navigate(name, params)));
    await screen.findAllByText(text);
    look(`${name} ${JSON.stringify(params ?? '')}`);
    if (name === 'Settings') {
      await press('Log out');
      await screen.findByText(/^Log out of/);
      look('a dialog');
    }
  }
  expect(faults).toEqual({});
});
