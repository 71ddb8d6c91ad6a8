import { deviceSimulator } from '@ledgora/platform';
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('the user can open the explanation of the earnings rate, and close it', async () => {
  await openInApp('Main', { screen: 'Now' });
  await userEvent.press(await screen.findByText(/^Earns 3\.45%/));
  await screen.findByText(/earns rewards/);
  await userEvent.press(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByText(/earns rewards/)).not.toBeOnTheScreen());
});

test('its terms open with a title in the user’s language', async () => {
  await openInApp('EarningsRate');
  await act(async () => deviceSimulator.locales.set(['de-DE']));
  const terms = 'Bedingungen zum Ertragssatz';
  await userEvent.press(await screen.findByRole('button', { name: terms }));
  await screen.findByRole('header', { name: terms });
});
