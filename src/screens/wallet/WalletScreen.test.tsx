import { screen, userEvent } from '@testing-library/react-native';
import { getKivaroPageContext } from '#core/navigation';
import { openInApp } from '#testing';

test('the wallet shows the accounts and a card, and is a page to ask the assistant about', async () => {
  await openInApp('Main', { screen: 'Wallet' });
  await screen.findByRole('button', { name: 'Show all cards' });
  expect(getKivaroPageContext()).toEqual({ pageTitle: 'Wallet', pagePath: '/wallet' });
  await userEvent.press(screen.getByRole('button', { name: /^Payroll/ }));
  await screen.findByLabelText('The balance is $1,150.00');
  expect(getKivaroPageContext().pagePath).toBe('/accounts/7242039');
});
