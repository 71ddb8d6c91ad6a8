import { screen, userEvent } from '@testing-library/react-native';
import { getKivaroPageContext } from '#core/navigation';
import { businessOf, openInApp } from '#testing';

test('the wallet shows the accounts and a card, and tells the assistant which page is open', async () => {
  await openInApp(
    'Main',
    { screen: 'Wallet' },
    {
      prepare({ service }) {
        const payroll = businessOf(service).ledger.account('7242039');
        if (payroll) payroll.openingCents -= 1_200_00;
      },
    },
  );
  await screen.findByRole('button', { name: 'Show all cards' });
  expect(getKivaroPageContext()).toEqual({ pageTitle: 'Wallet', pagePath: '/wallet' });
  await userEvent.press(screen.getByRole('button', { name: 'Payroll, ·· 0917, -$50.00' }));
  await screen.findByLabelText('The balance is -$50.00');
  expect(getKivaroPageContext().pagePath).toBe('/accounts/7242039');
});
