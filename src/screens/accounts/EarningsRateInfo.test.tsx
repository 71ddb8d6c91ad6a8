import { screen, userEvent, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('the user can open the explanation of the earnings rate, and close it', async () => {
  await openInApp('Main', { screen: 'Now' });
  await userEvent.press(await screen.findByText(/^Earns 3\.45%/));
  await screen.findByText(/earns rewards/);
  await userEvent.press(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByText(/earns rewards/)).not.toBeOnTheScreen());
});
