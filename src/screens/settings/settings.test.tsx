import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, holdRequests, openInApp, returnToApp, startAgain } from '#testing';
import { getFundaraLineAgreementPdfUrl } from './useFundaraAgreementUrl';

const allowNotifications = (status: 'granted' | 'blocked') =>
  deviceSimulator.permissions.set({
    ...deviceSimulator.permissions.get(),
    notifications: status,
  });
const spendingLimit = () => screen.findByRole('switch', { name: 'Spending limit reached' });
const fingerprintLogin = () => screen.findByRole('switch', { name: 'Enable fingerprint login' });

test('without the permission the page links to the phone’s settings, and updates when they change', async () => {
  await openInApp('NotificationSettings', undefined, {
    prepare: () => allowNotifications('blocked'),
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Turn on notifications' }));
  allowNotifications('granted');
  await returnToApp();
  expect(await spendingLimit()).toBeOnTheScreen();
});

test('an alert that the bank refuses to change keeps its state', async () => {
  const reported: unknown[] = [];
  const { change } = await openInApp('NotificationSettings', undefined, {
    prepare({ change, service }) {
      allowNotifications('granted');
      change({ operations: { UpdateNotificationSetting: ['userError'] } });
      deviceSimulator.network.connect(async (request) => {
        const body = request.url.endsWith('/v1/produce') ? await request.clone().json() : {};
        if (/notification_toggled/.test(JSON.stringify(body))) reported.push(body.payload);
        return service.fetch(request);
      });
    },
  });
  const before = (await spendingLimit()).props.accessibilityState.checked;
  await fireEvent.press(await spendingLimit());
  expect(await screen.findByText(/^There was a problem/)).toBeOnTheScreen();
  expect((await spendingLimit()).props.accessibilityState.checked).toBe(before);

  change({ operations: {} });
  await fireEvent.press(await spendingLimit());
  await waitFor(() => expect(screen.queryByText(/^There was a problem/)).not.toBeOnTheScreen());
  expect((await spendingLimit()).props.accessibilityState.checked).toBe(!before);
  // Only successful changes are reported to the analytics.
  await waitFor(() =>
    expect(reported).toEqual([
      expect.objectContaining({
        notification_type: 'card_purchase_declined_spending_limit',
        push_mobile: !before,
      }),
    ]),
  );
});

test.each([null, { clientMutationId: null, notificationSetting: null, userErrors: [] }])(
  'an alert keeps its state if the bank doesn’t confirm the change (%j)',
  async (upsertNotificationSetting) => {
    const { service } = await openInApp('NotificationSettings', undefined, {
      prepare: () => allowNotifications('granted'),
    });
    const before = (await spendingLimit()).props.accessibilityState.checked;
    deviceSimulator.network.connect(async (request) => {
      const text = await request.clone().text();
      return text.includes('upsertNotificationSetting')
        ? Response.json({ data: { upsertNotificationSetting } })
        : service.fetch(request);
    });
    await fireEvent.press(await spendingLimit());
    expect(await screen.findByText(/^There was a problem/)).toBeOnTheScreen();
    expect((await spendingLimit()).props.accessibilityState.checked).toBe(before);
  },
);

test('an alert that the bank has changed is shown as changed even if the answers got lost', async () => {
  await openInApp('NotificationSettings', undefined, {
    prepare({ change }) {
      allowNotifications('granted');
      change({ operations: { UpdateNotificationSetting: ['answerLost', 'answerLost'] } });
    },
  });
  const before = (await spendingLimit()).props.accessibilityState.checked;
  await fireEvent.press(await spendingLimit());
  expect((await spendingLimit()).props.accessibilityState.checked).toBe(!before);
  expect(screen.queryByText(/^There was a problem/)).not.toBeOnTheScreen();
});

test('an alert that is turned off and on again stays on, whichever answer arrives last', async () => {
  const { service } = await openInApp('NotificationSettings', undefined, {
    prepare: () => allowNotifications('granted'),
  });
  const before = (await spendingLimit()).props.accessibilityState.checked;
  const sent: boolean[] = [];
  let answerFirst = () => {};
  const mayAnswer = new Promise<void>((resolve) => {
    answerFirst = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    const text = await request.clone().text();
    const answer = await service.fetch(request);
    if (!text.includes('upsertNotificationSetting')) return answer;
    sent.push(JSON.parse(text).variables.pushMobile);
    if (sent.length === 1) await mayAnswer;
    return answer;
  });
  const isOn = async () => (await spendingLimit()).props.accessibilityState.checked;
  // Not awaited, since each press ends only with the bank's answer.
  void fireEvent.press(await spendingLimit());
  await waitFor(() => expect(sent).toEqual([!before]));
  void fireEvent.press(await spendingLimit());
  await waitFor(async () => expect(await isOn()).toBe(before));
  answerFirst();
  await waitFor(() => expect(sent).toEqual([!before, before]));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(await isOn()).toBe(before);
});

test('an alert stays as the user has set it, even if an older list arrives later', async () => {
  const { service } = await openInApp('NotificationSettings', undefined, {
    prepare: () => allowNotifications('granted'),
  });
  const isOn = async () => (await spendingLimit()).props.accessibilityState.checked;
  const before = await isOn();
  let answerList = () => {};
  const mayAnswer = new Promise<void>((resolve) => {
    answerList = resolve;
  });
  const answered: string[] = [];
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    const name = new URL(request.url).searchParams.get('operation') ?? '';
    const isFirst = !answered.includes(name);
    answered.push(name);
    if (name === 'ValtrioNotificationSettings' && isFirst) await mayAnswer;
    return answer;
  });
  const passTime = () => act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  await returnToApp();
  await waitFor(() => expect(answered).toContain('ValtrioNotificationSettings'));
  await fireEvent.press(await spendingLimit());
  await waitFor(() => expect(answered).toContain('UpdateNotificationSetting'));
  await passTime();
  answerList();
  await passTime();
  expect(await isOn()).toBe(!before);
});

test('an alert that was changed on another phone is shown so when the page is opened again', async () => {
  const { service } = await openInApp('NotificationSettings', undefined, {
    prepare: () => allowNotifications('granted'),
  });
  const { checked } = (await spendingLimit()).props.accessibilityState;
  await fireEvent.press(screen.getAllByRole('button', { name: 'Back' }).at(-1) as never);
  await waitFor(() => expect(screen.queryByRole('switch')).not.toBeOnTheScreen());
  for (const type of businessOf(service).notifications.keys())
    businessOf(service).notifications.set(type, !checked);
  await act(async () => navigationRef.navigate('NotificationSettings'));
  await waitFor(async () =>
    expect((await spendingLimit()).props.accessibilityState.checked).toBe(!checked),
  );
});

test('settings that could not be loaded are not shown as off', async () => {
  await openInApp('NotificationSettings', undefined, {
    prepare({ change }) {
      allowNotifications('granted');
      change({ operations: { ValtrioNotificationSettings: [500] } });
    },
  });
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByRole('switch')).not.toBeOnTheScreen();
  await fireEvent.press(retry);
  expect(await spendingLimit()).toBeOnTheScreen();
});

test('a fingerprint that no longer protects the sign-in is not shown as on', async () => {
  await openInApp('Settings', undefined, {
    prepare: () => deviceSimulator.biometryAnswer.set('confirm'),
  });
  const fingerprint = await fingerprintLogin();
  await waitFor(() => expect(fingerprint).toBeChecked());

  deviceSimulator.secureStoreFailure.set({ on: ['reset'], with: 'E_CRYPTO_FAILED' });
  await fireEvent.press(fingerprint);
  // The switch shows the requested state for a moment before the actual one.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(fingerprint).not.toBeChecked();
});

test.each([
  ['logs out', 'solo+next@harbor.example', true],
  ['is signed out while the app is closed', 'solo+next@harbor.example', true],
  ['is signed out while the app is open', 'solo+next@harbor.example', true],
  ['is signed out while the app is open', 'solo@harbor.example', false],
])(
  'after solo@harbor.example turns the fingerprint off and %s, it is on for %s: %s',
  async (how, email, isProtected) => {
    const { change } = await openInApp('Settings', undefined, {
      as: 'solo',
      prepare: () => deviceSimulator.biometryAnswer.set('confirm'),
    });
    await waitFor(async () => expect(await fingerprintLogin()).toBeChecked());
    await fireEvent.press(await fingerprintLogin());
    await waitFor(async () => expect(await fingerprintLogin()).not.toBeChecked());
    deviceSimulator.login.set({ email, password: 'ledgora' });
    if (how.endsWith('closed')) {
      change({ nextRefresh: 'invalid_grant' });
      await startAgain();
    } else {
      if (how === 'logs out') {
        await fireEvent.press(screen.getByText('Log out'));
        await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
      } else {
        change({ bank: 'invalidToken', nextRefresh: 'invalid_grant' });
        await act(async () => navigationRef.navigate('Recipients'));
        await fireEvent.press(await screen.findByText('OK'));
        change({ bank: 'ok' });
      }
      await fireEvent.press(await screen.findByText('Log in with Vendrix'));
    }
    await fireEvent.press(await screen.findByRole('button', { name: 'Settings' }));
    await waitFor(async () =>
      expect((await fingerprintLogin()).props.accessibilityState.checked).toBe(isProtected),
    );
  },
);

test('while a logout waits for the bank, the fingerprint can’t be turned on', async () => {
  const { service } = await openInApp('Settings');
  const fingerprint = await fingerprintLogin();
  await waitFor(() => expect(fingerprint).toBeEnabled());
  const { letGo } = holdRequests(service, 'operation=unenrollTrustedDevice');
  await fireEvent.press(screen.getByText('Log out'));
  void fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  await waitFor(() => expect(fingerprint).toBeDisabled());
  expect(await screen.findByLabelText('Loading')).toBeOnTheScreen();

  await act(async () => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByText('Log out')).not.toBeOnTheScreen());
  await act(async () => navigationRef.navigate('Settings'));
  expect(await fingerprintLogin()).toBeDisabled();
  letGo();
  expect(await screen.findByText('Log in with Vendrix')).toBeOnTheScreen();
});

test('the daily limit is reloaded when the page opens and when the user returns to the app', async () => {
  const { service } = await openInApp('TransferLimits');
  const { ledger, limits } = businessOf(service);
  const setLimit = (cents: number) => {
    for (const limit of limits) if (limit.type === 'outgoing') limit.cents = cents;
  };
  expect(await screen.findByText('of $25,000.00')).toBeOnTheScreen();
  const sentToday = ledger.used('outgoing', 'DAY').cents / 100;
  const inDollars = { style: 'currency', currency: 'USD' } as const;
  expect(screen.getByText(sentToday.toLocaleString('en-US', inDollars))).toBeOnTheScreen();
  await fireEvent.press(screen.getAllByRole('button', { name: 'Back' }).at(-1) as never);
  await waitFor(() => expect(screen.queryByText('of $25,000.00')).not.toBeOnTheScreen());

  setLimit(30_000_00);
  await act(async () => navigationRef.navigate('TransferLimits'));
  expect(await screen.findByText('of $30,000.00')).toBeOnTheScreen();

  setLimit(20_000_00);
  await returnToApp();
  expect(await screen.findByText('of $20,000.00')).toBeOnTheScreen();
});

const agreement = (status: string, pdfUrl: string | null) =>
  ({ toravelAccount: { status, agreementDetails: { pdfUrl } } }) as never;
test.each([
  [agreement('active', ' https://a.example/1.pdf '), 'https://a.example/1.pdf'],
  [agreement('pending', 'https://a.example/1.pdf'), 'https://a.example/1.pdf'],
  [agreement('closed', 'https://a.example/1.pdf'), undefined],
  [agreement('active', '  '), undefined],
  [agreement('active', null), undefined],
  [undefined, undefined],
])('for the line of credit %j the agreement’s address is %s', (answer, url) => {
  expect(getFundaraLineAgreementPdfUrl(answer)).toBe(url);
});

test('the agreement of a line of credit opens outside the app', async () => {
  await openInApp('SettingsInfo');
  await fireEvent.press(await screen.findByRole('button', { name: 'Fundara account agreement' }));
  await waitFor(() =>
    expect(deviceSimulator.links.opened.get()).toEqual([expect.stringContaining('agreements')]),
  );
});
