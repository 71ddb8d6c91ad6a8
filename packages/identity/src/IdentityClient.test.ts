import { deviceSimulator, http, secureStore } from '@ledgora/platform';
import {
  AccountKickoutError,
  BiometricAuthState,
  LoggedOutError,
  NetworkError,
  UserInfoError,
} from './index';
import { createIdentitySetting, params } from './testClient';

const refresh = 'POST /oauth/token grant_type=refresh_token';

async function signedIn(setting = createIdentitySetting()) {
  setting.signInAs('owner');
  const client = setting.startApp();
  return { ...setting, client, account: await client.login({ loginPrompt: true }) };
}

test('ten requests that need a new token at once cause one refresh', async () => {
  const { client, account, count, controls } = await signedIn();
  controls('owner').tokenLifetime = 300;
  const tokens = await Promise.all(
    Array.from({ length: 10 }, () => client.requestAccess(account, params, true)),
  );
  expect(count(refresh)).toBe(1);
  expect(new Set(tokens.map(({ value }) => value)).size).toBe(1);
});

test('an issued token stays valid for everything that references it, until the user logs out', async () => {
  const { client, account, service } = await signedIn();
  const token = await client.requestAccess(account, params);
  const before = token.value;
  expect(await client.requestAccessAndUpdateToken(token)).toBe(token);
  expect(token.value).not.toBe(before);

  const { value } = token;
  await client.logout(account);
  expect(() => token.value).toThrow(LoggedOutError);
  expect(service.world.sessions.of(`Bearer ${value}`)).toBeUndefined();
  expect(await client.getLoggedInAccounts()).toEqual([]);
});

test('a refresh that ends after the logout doesn’t sign the user in again', async () => {
  const setting = await signedIn();
  const { client, account } = setting;
  const release = setting.holdAnswers('/oauth/token');
  const refreshing = client.requestAccess(account, params, true);
  const outcome = expect(refreshing).rejects.toThrow(LoggedOutError);
  await setting.answerIsHeld();
  await client.logout(account);
  release();
  await outcome;
  expect(await client.getLoggedInAccounts()).toEqual([]);
});

test('a refused refresh signs the user out once; one without a response doesn’t', async () => {
  const { client, account, events, controls } = await signedIn();
  controls('owner').nextRefresh = 'temporarily_unavailable';
  await expect(client.requestAccess(account, params, true)).resolves.toBeDefined();

  deviceSimulator.network.set('off');
  await expect(client.requestAccess(account, params, true)).rejects.toThrow(NetworkError);
  deviceSimulator.network.set('on');
  expect(events.map(({ type }) => type)).not.toContain('accountKickout');

  controls('owner').nextRefresh = 'invalid_grant';
  const tries = [1, 2].map(() => client.requestAccess(account, params, true));
  const outcomes = await Promise.allSettled(tries);
  expect(outcomes.map((o) => o.status === 'rejected' && o.reason.constructor)).toEqual([
    AccountKickoutError,
    AccountKickoutError,
  ]);
  expect(events.filter(({ type }) => type === 'accountKickout')).toHaveLength(1);
  await expect(client.requestAccess(account, params)).rejects.toThrow(LoggedOutError);
});

test('after attempts without reception, the next one is sent at once', async () => {
  const patient = createIdentitySetting({
    retryBackoffConfig: { baseDelayMs: 200, maxRetries: 0 },
  });
  const { client, account } = await signedIn(patient);
  deviceSimulator.network.set('off');
  for (let press = 0; press < 5; press++)
    await expect(client.requestAccess(account, params, true)).rejects.toThrow(NetworkError);
  deviceSimulator.network.set('on');
  const start = performance.now();
  await client.requestAccess(account, params, true);
  expect(performance.now() - start).toBeLessThan(2000);
});

test('while only the user info fails at the service, returns to the app hardly delay a refresh', async () => {
  const patient = createIdentitySetting({ retryBackoffConfig: { baseDelayMs: 200 } });
  const { client, account, service } = await signedIn(patient);
  deviceSimulator.network.connect(async (request) =>
    request.url.includes('userinfo') ? Response.json({}, { status: 503 }) : service.fetch(request),
  );
  for (let visit = 0; visit < 2; visit++)
    await expect(client.getUserInfo(account)).rejects.toThrow(UserInfoError);
  const start = performance.now();
  await client.requestAccess(account, params, true);
  expect(performance.now() - start).toBeLessThan(3000);
});

test('a refresh that takes too long counts as a lost connection, also while it pauses', async () => {
  const { client, account } = await signedIn(createIdentitySetting({ retryBackoffConfig: {} }));
  jest.useFakeTimers();
  deviceSimulator.network.connect(async () => {
    await new Promise((resolve) => setTimeout(resolve, 12_000));
    return Response.json({}, { status: 429 });
  });
  const outcome = expect(client.requestAccess(account, params, true)).rejects.toThrow(NetworkError);
  await jest.advanceTimersByTimeAsync(40_000);
  jest.useRealTimers();
  await outcome;
});

test('a refresh without an answer ends as a lost connection, not as an aborted request', async () => {
  const { client, account } = await signedIn(createIdentitySetting({ retryBackoffConfig: {} }));
  jest.useFakeTimers();
  deviceSimulator.network.connect(() => new Promise(() => {}));
  const fetch = jest.spyOn(http, 'fetch');
  const outcome = expect(client.requestAccess(account, params, true)).rejects.toThrow(NetworkError);
  await jest.advanceTimersByTimeAsync(40_000);
  jest.useRealTimers();
  await outcome;
  await expect(fetch.mock.results[0]?.value).rejects.toThrow('Network request timed out');
});

test('protected accounts are still signed in after a restart, but only the phone’s owner can open them', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();

  deviceSimulator.biometryAnswer.set('cancel');
  await expect(setting.startApp().getLoggedInAccounts()).rejects.toThrow('cancelled');
  deviceSimulator.biometryAnswer.set('confirm');
  const later = setting.startApp();
  const [account] = await later.getLoggedInAccounts();
  expect(account?.email).toBe('owner@harbor.example');
  const token = await later.requestAccess(account as never, params);
  expect(setting.service.world.sessions.of(`Bearer ${token.value}`)).toBeDefined();

  await later.resetAccountBiometricAuthentication();
  expect(await setting.startApp().getLoggedInAccounts()).toEqual([]);
});

test('a login that is renewed while a camera blocks the face sensor stays protected', async () => {
  const setting = await signedIn();
  deviceSimulator.biometry.set('Face');
  await setting.client.enableAccountBiometricAuthentication();
  deviceSimulator.biometry.set(null);
  await setting.client.requestAccess(setting.account, params, true);
  deviceSimulator.biometry.set('Face');
  const [account] = await setting.startApp().getLoggedInAccounts();
  expect(account?.identityAccessToken.refreshToken).toBe(setting.refreshTokens.at(-1));
});

test('a user who leaves the app during the fingerprint prompt is asked again on return', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();
  const { read } = secureStore;
  const reading = jest.spyOn(secureStore, 'read').mockImplementation(async (service, options) => {
    if (!options?.accessControl) return read(service);
    reading.mockImplementation(read);
    // The app learns that it was left after the prompt has closed.
    setTimeout(() => {
      deviceSimulator.appState.set('background');
      deviceSimulator.appState.set('active');
    });
    throw new Error('The prompt has closed');
  });
  const [account] = await setting.startApp().getLoggedInAccounts();
  expect(account?.email).toBe('owner@harbor.example');
});

test('a user who was away before the fingerprint prompt opened can refuse it once and for all', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();
  deviceSimulator.biometryAnswer.set('cancel');
  const { supportedBiometryType } = secureStore;
  const support = jest.spyOn(secureStore, 'supportedBiometryType').mockImplementation(() => {
    support.mockImplementation(supportedBiometryType);
    setTimeout(() => deviceSimulator.appState.set('background'));
    setTimeout(() => deviceSimulator.appState.set('active'), 50);
    return supportedBiometryType();
  });
  const prompts = jest.spyOn(secureStore, 'read').mockClear();
  await expect(setting.startApp().getLoggedInAccounts()).rejects.toThrow('cancelled');
  expect(prompts.mock.calls.filter(([, options]) => options?.accessControl)).toHaveLength(1);
});

test('lost responses to refreshes don’t sign the user out, even over several starts', async () => {
  const setting = await signedIn();
  const { client, account, dropAnswers, events } = setting;
  await client.enableAccountBiometricAuthentication();
  dropAnswers('/oauth/token');
  await expect(client.requestAccess(account, params, true)).rejects.toThrow(NetworkError);

  const later = setting.startApp();
  const [restored] = await later.getLoggedInAccounts();
  await expect(later.requestAccess(restored as never, params)).rejects.toThrow(NetworkError);
  dropAnswers('/oauth/token', 0);
  await expect(later.requestAccess(restored as never, params)).resolves.toBeDefined();

  dropAnswers('/oauth/token', 1);
  const last = setting.startApp();
  const [again] = await last.getLoggedInAccounts();
  await last.requestAccess(again as never, params).catch(() => {});
  await expect(last.requestAccess(again as never, params)).resolves.toBeDefined();
  expect(events.map(({ type }) => type)).not.toContain('accountKickout');
});

test.each([
  ['refuses a write', { on: ['write'], with: 'refused', services: ['Identityv2.Accounts'] }],
  [
    'fails at the setting',
    { on: ['write'], with: 'E_CRYPTO_FAILED', services: ['Identityv2.AccountsBiometricEnabled'] },
  ],
] as const)(
  'if the phone %s, protection stays off and the user signed in',
  async (_what, failure) => {
    const { client } = await signedIn();
    deviceSimulator.secureStoreFailure.set(failure as never);
    await expect(client.enableAccountBiometricAuthentication()).rejects.toThrow('unableToEnable');
    deviceSimulator.secureStoreFailure.set(null);
    expect(await client.getAccountBiometricAuthenticationState()).toBe(BiometricAuthState.Unknown);
    expect(await client.getLoggedInAccounts()).toHaveLength(1);
  },
);

test('the log of a forced logout contains no tokens', async () => {
  const { client, account, controls, events } = await signedIn();
  const { value, refreshToken, idToken } = account.identityAccessToken;
  controls('owner').nextRefresh = 'invalid_grant';
  await expect(client.requestAccess(account, params, true)).rejects.toThrow();
  const kickout = events.find(({ type }) => type === 'accountKickout') as { error: Error };
  const text = JSON.stringify(kickout.error);
  for (const secret of [value, refreshToken, idToken, 'owner@harbor.example'])
    expect(text).not.toContain(secret);
});

test('web views are signed in as the current user, not as one who has logged out', async () => {
  const setting = await signedIn();
  const { client, account } = setting;
  const endpoint = 'https://admin.ledgora.localhost';
  const handOver = () =>
    client.authenticateWebviews(account, 'admin', 'web.login.webview', endpoint, `${endpoint}/`);
  // Tests keep no cookies, so the page behind the login can't load. The login itself is requested only once.
  const both = await Promise.allSettled([handOver(), handOver()]);
  expect(setting.count('POST /login/webview')).toBe(1);
  expect(both[0]).toEqual(both[1]);

  const release = setting.holdAnswers('/login/webview');
  const late = handOver();
  const outcome = expect(late).rejects.toMatchObject({ errorStage: 'login_webview' });
  await setting.answerIsHeld();
  await client.clearAllWebviewCookies();
  release();
  await outcome;
});
