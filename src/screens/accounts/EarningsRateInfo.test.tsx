import { screen, userEvent, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('the rate on the first page leads to what it means, and back', async () => {
  await openInApp('Main', { screen: 'Now' });
  await userEvent.press(await screen.findByText(/^Earns 3\.45%/));
  await screen.findByText(/earns rewards/);
  await userEvent.press(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByText(/earns rewards/)).not.toBeOnTheScreen());
});
