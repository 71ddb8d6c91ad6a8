import {
  appInfo,
  deviceSimulator,
  permissions,
  pushMessages,
  useOnNetworkBack,
} from '@ledgora/platform';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import { FORMER_PUSH_TOKEN_KEY, getItem, saveItem } from '#core/storage';
import { openInApp, returnToApp } from '#testing';

afterEach(() => jest.restoreAllMocks());

test('an opened notification is reported with its user and its own data', async () => {
  const { service } = await openInApp('Main', { screen: 'Wallet' });
  await screen.findByText('Payroll');
  const opened = async () => {
    const events = await service.fetch(new Request('http://events.ledgora.localhost/'));
    return (await events.json())
      .filter(({ schema_id }: { schema_id: string }) => schema_id.includes('notification_opened'))
      .map(({ payload }: { payload: object }) => payload);
  };

  await act(async () => deviceSimulator.push.open({ data: { push_code: '123456' } }));
  await waitFor(async () => expect(await opened()).toHaveLength(1));

  const [event] = await opened();
  expect(event).toMatchObject({
    identity_uuid: service.world.person('owner@harbor.example')?.sub,
    shop_id: expect.any(Number),
    business_id: expect.stringMatching(/./),
    device_id: expect.stringMatching(/./),
  });
  expect(event).not.toHaveProperty('notification_type');
  expect(event).not.toHaveProperty('shop_domain');
});

test('the bank always has the current push token, and the user is asked once', async () => {
  const asked = jest.spyOn(permissions, 'request');
  const registered = jest.fn();
  const { service } = await openInApp('Main', undefined, {
    prepare({ service, change }) {
      deviceSimulator.permissionAnswer.set('deny');
      change({ operations: { RegisterMobileDevice: ['cut'] } });
      deviceSimulator.network.connect((request) => {
        if (request.url.includes('RegisterMobileDevice')) registered();
        return service.fetch(request);
      });
    },
  });
  const { bank, people, push } = service.world;
  const reached = () => {
    for (const person of people) bank.phones.notify(person, { data: {} });
    return push.sent.at(-1)?.token;
  };
  await waitFor(() => expect(registered).toHaveBeenCalled());
  await act(async () => deviceSimulator.network.set('off'));
  await act(async () => deviceSimulator.network.set('on'));
  await waitFor(() => expect(reached()).toBe(deviceSimulator.push.token.get()));
  await act(async () => deviceSimulator.push.token.set('next'));
  await waitFor(() => expect(reached()).toBe('next'));
  expect(asked.mock.calls).toEqual([['notifications']]);
});

test.each([
  ['refuses is left alone', 'missingPermission', 1],
  ['fails to register is registered', 'partialData', 2],
] as const)('a phone that the bank %s after an outage', async (_what, answer, total) => {
  let count = 0;
  await openInApp('Main', undefined, {
    prepare({ service, change }) {
      change({ operations: { RegisterMobileDevice: answer } });
      deviceSimulator.network.connect((request) => {
        if (request.url.includes('RegisterMobileDevice')) count++;
        return service.fetch(request);
      });
    },
  });
  await waitFor(() => expect(count).toBe(1));
  const isBack = jest.fn();
  await renderHook(() => useOnNetworkBack(isBack));
  await act(async () => deviceSimulator.network.set('off'));
  await act(async () => deviceSimulator.network.set('on'));
  await waitFor(() => expect(isBack).toHaveBeenCalled());
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(count).toBe(total);
});

test('neither registering the phone nor the logout opens the login', async () => {
  const sent: string[] = [];
  await openInApp('Main', undefined, {
    prepare: ({ service }) =>
      deviceSimulator.network.connect(async (request) => {
        if (/\/authorize\b/.test(request.url)) sent.push('login');
        const [operation] = /\w+MobileDevice/.exec(request.url) ?? [];
        if (!operation) return service.fetch(request);
        sent.push(operation);
        const refusal = { message: 'Stale', extensions: { code: 'STALE_AUTHENTICATION' } };
        return Response.json({ data: null, errors: [refusal] });
      }),
  });
  await waitFor(() => expect(sent).toContain('RegisterMobileDevice'));
  await fireEvent.press(screen.getByRole('button', { name: 'Settings' }));
  await fireEvent.press(await screen.findByText('Log out'));
  await screen.findByText(/^Log out of/);
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  await screen.findByText('Log in with Vendrix');
  expect(sent).toEqual(['login', 'RegisterMobileDevice', 'DeregisterMobileDevice']);
});

test('the user’s return makes up for a failed registration, and updates the phone’s settings', async () => {
  const told: string[] = [];
  // Google's service fails although there is a connection.
  const getToken = jest.spyOn(pushMessages, 'getToken').mockRejectedValueOnce(new Error('Busy'));
  await openInApp('Main', undefined, {
    prepare({ service }) {
      deviceSimulator.permissionAnswer.set('deny');
      deviceSimulator.timeZone.set('America/New_York');
      deviceSimulator.network.connect(async (request) => {
        if (request.url.includes('RegisterMobileDevice')) {
          const { device } = (await request.clone().json()).variables;
          told.push(`${device.pushAuthorizationStatus} in ${device.timeZone}`);
        }
        return service.fetch(request);
      });
    },
  });
  await waitFor(() => expect(getToken).toHaveBeenCalled());
  await returnToApp();
  await waitFor(() => expect(told).toHaveLength(1));
  deviceSimulator.permissions.set({
    ...deviceSimulator.permissions.get(),
    notifications: 'granted',
  });
  await returnToApp();
  await waitFor(() => expect(told).toHaveLength(2));
  await returnToApp();
  deviceSimulator.timeZone.set('Europe/Lisbon');
  await returnToApp();
  await waitFor(() => expect(told).toHaveLength(3));
  expect(told).toEqual([
    'NOT_AUTHORIZED in America/New_York',
    'AUTHORIZED in America/New_York',
    'AUTHORIZED in Europe/Lisbon',
  ]);
});

test('after a logout without a connection, the next user gets no notifications for the previous one', async () => {
  const { service } = await openInApp('Main');
  const { bank, people, push } = service.world;
  const [owner, solo] = ['owner', 'solo'].map((name) =>
    people.find(({ email }) => email === `${name}@harbor.example`),
  );
  const reached = (person = owner) => {
    const before = push.sent.length;
    if (person) bank.phones.notify(person, { data: {} });
    return push.sent.slice(before).map(({ token }) => token);
  };
  await waitFor(() => expect(reached()).toEqual([deviceSimulator.push.token.get()]));
  await act(async () => deviceSimulator.network.set('off'));
  await fireEvent.press(screen.getByRole('button', { name: 'Settings' }));
  await fireEvent.press(await screen.findByText('Log out'));
  await screen.findByText(/^Log out of/);
  await fireEvent.press(screen.getAllByText('Log out').at(-1) as never);
  const logIn = await screen.findByText('Log in with Vendrix');

  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await act(async () => deviceSimulator.network.set('on'));
  await fireEvent.press(logIn);
  await waitFor(() => expect(reached(solo)).toEqual([deviceSimulator.push.token.get()]));
  expect(reached()).not.toContain(deviceSimulator.push.token.get());
});

test('a push token that a logout could not delete before the app was closed is deleted later', async () => {
  const former = deviceSimulator.push.token;
  let token: string | null = null;
  await openInApp('Welcome', undefined, {
    as: 'nobody',
    prepare() {
      token = former.get();
      void saveItem(FORMER_PUSH_TOKEN_KEY, true);
    },
  });
  await waitFor(() => expect(former.get()).not.toBe(token));
  expect(await getItem(FORMER_PUSH_TOKEN_KEY)).toBeUndefined();
});

test('a platform that the bank doesn’t know is registered as one that it knows', async () => {
  jest.replaceProperty(appInfo, 'platform', 'iPadOS');
  const registered = jest.fn();
  await openInApp('Main', undefined, {
    prepare: ({ service }) =>
      deviceSimulator.network.connect(async (request) => {
        if (request.url.includes('RegisterMobileDevice'))
          registered((await request.clone().json()).variables.device.deviceOs);
        return service.fetch(request);
      }),
  });
  await waitFor(() => expect(registered).toHaveBeenCalledWith('IOS'));
});
