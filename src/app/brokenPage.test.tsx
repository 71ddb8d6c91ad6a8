import { linking } from '@ledgora/platform';
import { fireEvent, screen } from '@testing-library/react-native';
import { openInApp } from '#testing';

jest.mock('../screens/settings/SettingsScreen', () => ({
  SettingsScreen() {
    throw new Error('This page is broken');
  },
}));

test('a link that started the app on a broken page leads there once', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(linking, 'getInitialURL').mockResolvedValue('com.vendrix.banking://settings');
  await openInApp('Main').catch(() => {});
  await fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await screen.findByLabelText(/^Your balance is/);
  await screen.findByRole('tab', { name: 'Now', selected: true });
});
