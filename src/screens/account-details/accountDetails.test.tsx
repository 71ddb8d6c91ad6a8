import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { eventsOf, holdRequests, openInApp, press } from '#testing';

const main = /Copy account number [\d ]+4 8 2 1$/;

test('the page shows the numbers of the selected account, even if others load later', async () => {
  const { service } = await openInApp('AccountDetails');
  await press(main);
  expect(deviceSimulator.clipboard.text.get()).toMatch(/^\d+4821$/);
  expect(await screen.findByText('Copied')).toBeOnTheScreen();
  const routing = screen.getByRole('button', { name: /^Copy routing number/ });
  expect(routing).toHaveTextContent(/^Routing number\d{9}$/);
  await fireEvent.press(routing);
  expect(deviceSimulator.clipboard.text.get()).toMatch(/^\d{9}$/);

  const held: (() => void)[] = [];
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (request.url.includes('SensitiveAccountDetails'))
      await new Promise<void>((resolve) => held.push(resolve));
    return answer;
  });
  await press(/^Account, Main/);
  await press(/^Payroll/);
  await press(/^Account, Payroll/);
  // This account is still being opened, so it has no numbers yet.
  expect(screen.queryByText('Equipment')).not.toBeOnTheScreen();
  await press(/^Main/);
  await waitFor(() => expect(held).toHaveLength(2));

  await act(async () => held[1]?.());
  expect(await screen.findByRole('button', { name: main })).toBeOnTheScreen();
  await act(async () => held[0]?.());
  await act(async () => {});
  expect(screen.getByRole('button', { name: main })).toBeOnTheScreen();
});

test('a letter can be opened and shared, and is deleted on logout', async () => {
  const { change } = await openInApp('Settings');
  await act(async () => navigationRef.dispatch(CommonActions.navigate('AccountDetails')));
  change({ files: { pdf: [404] } });
  await press('Verification letter');
  expect(await screen.findByText(/^Couldn't load the letter/)).toBeOnTheScreen();
  expect(deviceSimulator.files.get()).toEqual({});

  await press('Verification letter');
  await press('Share');
  expect(deviceSimulator.screenNames.get()).toEqual([
    'Settings',
    'Account details',
    'Verification letter',
  ]);
  const letter = deviceSimulator.sharedFile.get() ?? '';
  expect(String.fromCharCode(...(deviceSimulator.files.get()[letter] ?? []))).toMatch(/^%PDF/);

  // An app that got the first letter can't read the next one by its path.
  await press('Back');
  await press('Verification letter');
  await press('Share');
  await waitFor(() => expect(deviceSimulator.sharedFile.get()).not.toBe(letter));
  expect(Object.keys(deviceSimulator.files.get())).toEqual([deviceSimulator.sharedFile.get()]);

  await act(async () => navigationRef.dispatch(CommonActions.navigate('Settings')));
  await press('Log out');
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  await waitFor(() => expect(deviceSimulator.files.get()).toEqual({}));
});

test('a letter that arrives after the page was closed is deleted', async () => {
  const { service } = await openInApp('AccountDetails');
  let answerLate: (() => void) | undefined;
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (request.url.includes('/letters/'))
      await new Promise<void>((resolve) => {
        answerLate = resolve;
      });
    return answer;
  });
  void press('Verification letter');
  await waitFor(() => expect(answerLate).toBeDefined());
  await press('Close');
  await act(async () => answerLate?.());
  await act(async () => {});
  expect(deviceSimulator.files.get()).toEqual({});
  expect(screen.queryByRole('button', { name: 'Share' })).not.toBeOnTheScreen();
});

test('the account numbers require two-step authentication', async () => {
  await openInApp('AccountDetails', { bankAccountId: '7184503' }, { as: 'solo' });
  await press('Set up');
  expect(await screen.findByText('Routing number')).toBeOnTheScreen();
});

test('the numbers can be loaded again after an identity check that was cancelled over the list of accounts', async () => {
  const { service, change } = await openInApp('Settings');
  change({ stepUp: 'browser', stepUpFor: 'sensitive' });
  deviceSimulator.login.set('cancel');
  const numbers = holdRequests(service, 'SensitiveAccountDetails');
  await act(async () => navigationRef.navigate('AccountDetails'));
  await press(/^Account, Main/);
  numbers.letGo();
  await waitFor(async () =>
    expect(await eventsOf(service, 'ledgora_mobile_view_account_numbers/1.0')).toHaveLength(1),
  );
  await press(/^Main/);
  await press('Retry');
});
