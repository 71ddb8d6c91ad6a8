import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openInApp } from '#testing';

const press = async (text: string) => fireEvent.press(await screen.findByText(text));
const toldOfLogout = () => screen.queryAllByText("You've been logged out");

test('a full logout asks first, and ends the session everywhere', async () => {
  await openInApp('Settings');
  await press('Log out');
  await press('Cancel');
  expect(screen.getByText('Recipients')).toBeOnTheScreen();

  // For a moment a row takes no second press.
  await new Promise((resolve) => setTimeout(resolve, 800));
  await press('Log out');
  expect(await screen.findByText('Log out of owner@harbor.example?')).toBeOnTheScreen();
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
  expect(toldOfLogout()).toHaveLength(0);
});

test('several kick-outs make one dialog and one logout', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ bank: 'invalidToken', nextRefresh: 'invalid_grant' });
  await fireEvent.press(screen.getByLabelText('Wallet'));
  await fireEvent.press(screen.getByLabelText('Timeline'));
  await waitFor(() => expect(toldOfLogout()).toHaveLength(1));
  await press('OK');
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
  expect(toldOfLogout()).toHaveLength(0);
});

test('a request that needs a fresh proof asks the phone for a code', async () => {
  const { change } = await openInApp('Main');
  await screen.findAllByText(/Earns/);
  change({ stepUp: 'push' });
  await fireEvent.press(screen.getByLabelText('Timeline'));
  expect(await screen.findByText('Authentication in progress')).toBeOnTheScreen();
});
