import { deviceSimulator } from '@ledgora/platform';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openInApp, startAgain } from '#testing';

const press = async (text: string) => fireEvent.press(await screen.findByText(text));
const toldOfLogout = () => screen.queryAllByText("You've been logged out");

test('a full logout asks first, and ends the session everywhere', async () => {
  const { service } = await openInApp('Settings');
  const sent: string[] = [];
  deviceSimulator.network.connect((request) => {
    sent.push(request.url);
    return service.fetch(request);
  });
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
  expect(sent.join()).toMatch(/=unenrollTrustedDevice.*=DeregisterMobileDevice/);
});

test('a phone that was logged out hears from the bank again after the next login', async () => {
  const sent: string[] = [];
  await openInApp('Main', undefined, {
    as: 'solo',
    prepare: ({ service }) =>
      deviceSimulator.network.connect((request) => {
        sent.push(request.url);
        return service.fetch(request);
      }),
  });
  const registered = (count: number) =>
    waitFor(() =>
      expect(sent.filter((url) => url.includes('=RegisterMobileDevice'))).toHaveLength(count),
    );
  await registered(1);
  await fireEvent.press(screen.getByRole('button', { name: 'Settings' }));
  await press('Log out');
  await screen.findByText(/^Log out of/);
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  await press('Log in with Vendrix');
  await registered(2);
});

test('a logout that waits for the servers shows that it is under way', async () => {
  const { service } = await openInApp('Settings');
  let letGo = () => {};
  const isFree = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  deviceSimulator.network.connect((request) => isFree.then(() => service.fetch(request)));
  await press('Log out');
  await screen.findByText('Log out of owner@harbor.example?');
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  expect(await screen.findByLabelText('Loading')).toBeOnTheScreen();
  letGo();
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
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

test('who was signed in when the phone drew the whole app anew needs no password', async () => {
  await openInApp('Main', undefined, { prepare: () => deviceSimulator.biometry.set(null) });
  await screen.findByLabelText(/^Your balance is/);
  deviceSimulator.login.set('cancel');
  await startAgain();
  expect(await screen.findByLabelText(/^Your balance is/)).toBeOnTheScreen();
});
