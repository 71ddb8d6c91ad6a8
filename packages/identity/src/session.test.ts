import { until } from '@ledgora/local-service';
import { Observability } from '@ledgora/observability';
import { deviceSimulator, identityModule, secureStore } from '@ledgora/platform';
import { LoggedOutError } from './index';
import { asPage, createIdentitySetting, params } from './testClient';

afterEach(() => jest.restoreAllMocks());

const refresh = 'POST /oauth/token grant_type=refresh_token';
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Retries so late that the steps in between have finished, even on a busy machine. */
const busyService = { maxDelayMs: 3000 };

/**
 * From here on, time passes only when the test says so. Otherwise tokens could expire too early on a busy machine.
 */
function stopClock() {
  let now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  return (ms: number) => {
    now += ms;
  };
}

async function signedIn(setting = createIdentitySetting()) {
  setting.signInAs('owner');
  const client = setting.startApp();
  return { ...setting, client, account: await client.login({ loginPrompt: true }) };
}

test('a refusal that arrives after the logout doesn’t affect the next session', async () => {
  const slow = createIdentitySetting({ retryBackoffConfig: busyService });
  const { client, account, controls, events } = await signedIn(slow);
  controls('owner').nextRefresh = '429';
  const late = client.requestAccess(account, params, true).catch((error) => error);
  await until(() => controls('owner').nextRefresh === 'ok');
  await client.logout(account);
  const next = await client.login({ loginPrompt: true });

  expect(await late).toBeInstanceOf(LoggedOutError);
  await pause(200);
  expect(events.map(({ type }) => type)).not.toContain('accountKickout');
  await expect(client.requestAccess(next, params, true)).resolves.toBeDefined();
});

test('a user who has just signed in again stays signed in when the old token is refused', async () => {
  const busy = createIdentitySetting({ retryBackoffConfig: busyService });
  const { client, account, controls, events } = await signedIn(busy);
  controls('owner').nextRefresh = '429';
  const late = client.requestAccess(account, params, true);
  await until(() => controls('owner').nextRefresh === 'ok');
  const { identityAccessToken } = await client.login({ userPresence: true });
  controls('owner').nextRefresh = 'invalid_grant';

  expect((await late).value).toBe(identityAccessToken.value);
  expect(events.map(({ type }) => type)).not.toContain('accountKickout');
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
});

test('nothing of an ended session works after the same user has signed in again', async () => {
  const { client, account, events } = await signedIn();
  const token = await client.requestAccess(account, params);
  await client.logout(account);
  await client.login({ loginPrompt: true });

  await expect(client.requestAccess(account, params)).rejects.toThrow(LoggedOutError);
  await expect(client.requestAccessAndUpdateToken(token)).rejects.toThrow(LoggedOutError);
  await expect(client.lostAccessToDestinationAndThrow(false, token)).rejects.toThrow(
    LoggedOutError,
  );
  await client.logout(account);
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
  expect(events.map(({ type }) => type)).not.toContain('audienceTokenKickout');
});

test('a user whose tokens are refreshed while their data is requested stays signed in', async () => {
  const { client, account, holdAnswers, answerIsHeld, count } = await signedIn();
  const release = holdAnswers('/oauth/userinfo');
  const asked = client.getUserInfo(account);
  await answerIsHeld();
  await client.requestAccess(account, params, true);
  release();
  await expect(asked).resolves.toMatchObject({ email: 'owner@harbor.example' });
  await expect(client.requestAccess(account, params, true)).resolves.toBeDefined();
  // The used refresh token is not another login that the logout has to revoke.
  const renewals = count(refresh);
  await client.logout(account);
  expect(count(refresh)).toBe(renewals);
});

test('a request that waits for a refresh in progress takes its token', async () => {
  const pass = stopClock();
  const short = createIdentitySetting();
  short.controls('owner').tokenLifetime = 1;
  const { client, account, controls, count } = await signedIn(short);
  pass(1000);
  controls('owner').tokenLifetime = 300;
  await Promise.all([
    client.requestAccess(account, params, true),
    client.requestAccess(account, params),
  ]);
  expect(count(refresh)).toBe(1);
});

test('a user who is logging out isn’t told that they have been signed out', async () => {
  const setting = await signedIn();
  const { client, account, events } = setting;
  const release = setting.holdAnswers('/api/v1/logout');
  const leaving = client.logout(account);
  await setting.answerIsHeld();
  await expect(client.requestAccess(account, params, true)).rejects.toThrow();
  release();
  await leaving;
  expect(events.map(({ type }) => type)).not.toContain('accountKickout');
});

test('a logout ends every login of the session, also after a restart', async () => {
  const { client, account, startApp, service } = await signedIn();
  const first = account.identityAccessToken.refreshToken;
  await client.enableAccountBiometricAuthentication();
  const second = (await client.login({ userPresence: true })).identityAccessToken.refreshToken;
  await expect(client.requestAccess(account, params, true)).resolves.toBeDefined();

  const later = startApp();
  const [found] = await later.getLoggedInAccounts();
  if (!found) throw new Error('Nobody is signed in');
  expect(service.world.sessions.sessionToRefresh(first)).toBeDefined();
  await later.logout(found);
  for (const token of [first, second])
    expect(service.world.sessions.sessionToRefresh(token)).toBeUndefined();
});

test('a logout also ends the login if a refresh got no response and its tokens have expired', async () => {
  const pass = stopClock();
  const short = createIdentitySetting();
  short.controls('owner').tokenLifetime = 1;
  const { client, account, dropAnswers, aliveTokens } = await signedIn(short);
  dropAnswers('/oauth/token');
  await expect(client.requestAccess(account, params, true)).rejects.toThrow();
  dropAnswers('/nothing');
  pass(1000);
  await client.logout(account);
  expect(aliveTokens()).toEqual([]);
});

test('a failed login leaves no valid tokens', async () => {
  const setting = createIdentitySetting();
  setting.signInAs('owner');
  const client = setting.startApp();
  const alive = setting.aliveTokens;
  setting.controls('owner').userInfoStatus = 401;
  await expect(client.login({ loginPrompt: true })).rejects.toThrow();
  await until(() => alive().length === 0);

  setting.controls('owner').userInfoStatus = 200;
  const account = await client.login({ loginPrompt: true });
  setting.controls('owner').userInfoStatus = 401;
  await expect(client.login({ userPresence: true })).rejects.toThrow();
  // The failed login isn't revoked yet: that request could end the valid login, too.
  expect(alive()).toHaveLength(2);
  await client.logout(account);
  expect(alive()).toEqual([]);
});

test.each(['the user’s data can’t be loaded', 'the user logs out meanwhile'])(
  'a login that fails because %s is revoked, also after its access token has expired',
  async (cause) => {
    const pass = stopClock();
    const setting = createIdentitySetting();
    const { client, account, controls, aliveTokens } = await signedIn(setting);
    const isLogout = cause === 'the user logs out meanwhile';
    if (!isLogout) await client.logout(account);
    Object.assign(controls('owner'), { tokenLifetime: 1, userInfoStatus: isLogout ? 200 : 401 });
    const release = setting.holdAnswers('/oauth/userinfo');
    const outcome = expect(client.login({ userPresence: true })).rejects.toThrow();
    await setting.answerIsHeld();
    if (isLogout) await client.logout(account);
    expect(aliveTokens()).toHaveLength(1);
    pass(1000);
    release();
    await outcome;
    await until(() => aliveTokens().length === 0);
  },
);

test('a login that fails while the user logs out leaves no valid tokens', async () => {
  const { client, account, controls, holdAnswers, answerIsHeld, aliveTokens } = await signedIn();
  controls('owner').userInfoStatus = 401;
  const failProof = holdAnswers('/oauth/userinfo');
  const proof = expect(client.login({ userPresence: true })).rejects.toThrow();
  await answerIsHeld();
  const letOut = holdAnswers('/api/v1/logout');
  const leaving = client.logout(account);
  await answerIsHeld();
  failProof();
  await proof;
  await pause(20);
  letOut();
  await leaving;
  await until(() => aliveTokens().length === 0);
});

test('a cancelled login doesn’t block the next one, and has no effect later', async () => {
  const setting = createIdentitySetting();
  const client = setting.startApp();
  const signIn = () => client.login({ loginPrompt: true, replacesStoredAccounts: true });
  setting.signInAs('solo');
  const release = setting.holdAnswers('/oauth/userinfo');
  const late = expect(signIn()).rejects.toThrow('Another login has begun');
  await setting.answerIsHeld();
  await expect(signIn()).rejects.toThrow('Login already in progress');

  client.leaveLogin();
  setting.holdAnswers('/nothing');
  setting.signInAs('owner');
  const account = await signIn();
  release();
  await late;
  expect(await client.getLoggedInAccounts()).toEqual([
    expect.objectContaining({ email: account.email }),
  ]);
  await until(() => setting.aliveTokens().length === 1);
});

test('a cancelled login doesn’t sign the user out', async () => {
  const setting = createIdentitySetting();
  const { client, account, aliveTokens } = await signedIn(setting);
  setting.signInAs('solo');
  const release = setting.holdAnswers('/oauth/userinfo');
  const late = expect(client.login({ replacesStoredAccounts: true })).rejects.toThrow();
  await setting.answerIsHeld();
  client.leaveLogin();
  release();
  await late;
  expect(await client.getLoggedInAccounts()).toEqual([account]);
  await until(() => aliveTokens().length === 1);
});

test('a logout also revokes tokens that arrived after the user had signed in again', async () => {
  const { client, account, holdAnswers, answerIsHeld, aliveTokens } = await signedIn();
  const release = holdAnswers('/oauth/token', 'grant_type=refresh_token');
  const late = client.requestAccess(account, params, true);
  await answerIsHeld();
  const { identityAccessToken } = await client.login({ userPresence: true });
  release();
  expect((await late).value).toBe(identityAccessToken.value);
  await client.logout(account);
  expect(aliveTokens()).toEqual([]);
});

test('after a login that replaced an expired one, the logout ends both', async () => {
  const { client, aliveTokens } = await signedIn();
  const again = await client.login({ loginPrompt: true, replacesStoredAccounts: true });
  await client.logout(again);
  expect(aliveTokens()).toEqual([]);
});

test('signing in as another user ends the previous user’s login at the service', async () => {
  const { client, account, signInAs, aliveTokens } = await signedIn();
  await client.login({ userPresence: true });
  signInAs('solo');
  const next = await client.login({ loginPrompt: true, replacesStoredAccounts: true });
  await until(() => aliveTokens().length === 1);
  expect(aliveTokens()).toEqual([next.identityAccessToken.refreshToken]);
  expect(account.isLoggedIn).toBe(false);
});

test('a user who is signed out by the service has no other valid logins there', async () => {
  const { client, account, controls, service } = await signedIn();
  const first = account.identityAccessToken.refreshToken;
  await client.login({ userPresence: true });
  controls('owner').nextRefresh = 'invalid_grant';
  await expect(client.requestAccess(account, params, true)).rejects.toThrow();
  await until(() => !service.world.sessions.sessionToRefresh(first));
});

test('after the logout the user’s data doesn’t stay in memory', async () => {
  const setting = createIdentitySetting();
  setting.signInAs('owner');
  const client = setting.startApp();
  const stay = async () => {
    const account = await client.login({ loginPrompt: true });
    await client.requestAccess(account, params);
    // Events of the first ten seconds are kept for later listeners, and their accounts with them.
    const now = Date.now() + 11_000;
    jest.spyOn(Date, 'now').mockReturnValue(now);
    await client.logout(account);
    return new WeakRef(account);
  };
  const account = await stay();
  setting.events.length = 0;
  await until(() => {
    collectGarbage();
    return !account.deref();
  });
});

function collectGarbage() {
  require('node:v8').setFlagsFromString('--expose-gc');
  require('node:vm').runInNewContext('gc')();
}

test('a logout waits up to ten seconds for the servers, then the phone forgets the user', async () => {
  const { client, account, service } = await signedIn();
  const { refreshToken } = account.identityAccessToken;
  jest.useFakeTimers();
  let isOut = false;
  const silentBank = () => new Promise<void>(() => {});
  const leaving = client.logout(account, true, silentBank).then(() => {
    isOut = true;
  });
  await jest.advanceTimersByTimeAsync(9900);
  expect(isOut).toBe(false);
  await jest.advanceTimersByTimeAsync(100);
  jest.useRealTimers();
  await leaving;
  expect(await client.getLoggedInAccounts()).toEqual([]);
  // The login is still revoked at the identity service.
  await until(() => !service.world.sessions.sessionToRefresh(refreshToken));
});

test('a user who closes the app while their logout waits for the servers is signed out', async () => {
  const { client, account, startApp, service } = await signedIn();
  const { refreshToken } = account.identityAccessToken;
  await client.enableAccountBiometricAuthentication();
  let answer: (() => void) | undefined;
  const slowBank = async () => {
    await client.requestAccess(account, params);
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
  };
  const leaving = client.logout(account, true, slowBank);
  await until(() => !!answer);
  await expect(client.enableAccountBiometricAuthentication()).rejects.toThrow('unableToEnable');
  expect(await startApp().getLoggedInAccounts()).toEqual([]);
  answer?.();
  await leaving;
  expect(service.world.sessions.sessionToRefresh(refreshToken)).toBeUndefined();
});

test('signing in again for a session that has ended meanwhile doesn’t restore it', async () => {
  const setting = await signedIn();
  const { client, account } = setting;
  const release = setting.holdAnswers('/oauth/userinfo');
  const proof = client.login({ userPresence: true });
  const outcome = expect(proof).rejects.toThrow(LoggedOutError);
  await setting.answerIsHeld();
  await client.logout(account);
  release();
  await outcome;
  expect(await client.getLoggedInAccounts()).toEqual([]);
});

test('an account that its owner didn’t unlock stays stored until another user has signed in', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();
  const client = setting.startApp();
  deviceSimulator.biometryAnswer.set('cancel');
  await expect(client.getLoggedInAccounts()).rejects.toThrow('cancelled');

  const signIn = () => client.login({ loginPrompt: true, replacesStoredAccounts: true });
  deviceSimulator.login.set('cancel');
  await expect(signIn()).rejects.toThrow('cancelled');
  expect(await client.getAccountBiometricAuthenticationState()).toBe('Enabled');
  setting.signInAs('solo');
  await signIn();
  const stored = await client.getLoggedInAccounts();
  expect(stored.map(({ email }) => email)).toEqual(['solo@harbor.example']);
  expect(await client.getAccountBiometricAuthenticationState()).toBe('Unknown');
});

const admin = 'https://admin.ledgora.localhost';
test.each([
  ['http://admin.ledgora.localhost'],
  ['https://admin.ledgora.localhost.evil.example'],
  ['https://bank.example'],
])('web views are not signed in at %s', async (endpoint) => {
  const { client, account, count } = await signedIn();
  await expect(
    client.authenticateWebviews(account, 'admin', 'web.login.webview', endpoint, '/'),
  ).rejects.toMatchObject({ errorStage: 'initial_cookie_clear' });
  expect(count('POST /login/webview')).toBe(0);
});

test('web views are signed in only after the previous user’s cookies were cleared, also after a restart', async () => {
  const setting = await signedIn();
  const clearing = jest.spyOn(identityModule as never, 'clearAllWebviewCookies');
  clearing.mockRejectedValue(new Error('No answer') as never);
  await expect(setting.client.clearAllWebviewCookies()).rejects.toThrow();

  const client = setting.startApp();
  const account = await client.login({ loginPrompt: true });
  const handOver = () =>
    client.authenticateWebviews(account, 'admin', 'web.login.webview', admin, '/', {
      ...asPage,
      forwardExistingWebviewCookiesForReauth: true,
    });
  await expect(client.clearLeftWebviewCookies()).rejects.toThrow();
  await expect(handOver()).rejects.toMatchObject({ errorStage: 'initial_cookie_clear' });
  clearing.mockRestore();
  await handOver();

  const cleared = jest.spyOn(identityModule as never, 'clearAllWebviewCookies');
  await client.clearLeftWebviewCookies();
  await setting.startApp().clearLeftWebviewCookies();
  expect(cleared).not.toHaveBeenCalled();
});

test('a previous user’s cookies are cleared even if secure storage can’t be read', async () => {
  const setting = await signedIn();
  const clearing = jest.spyOn(identityModule as never, 'clearAllWebviewCookies');
  clearing.mockRejectedValueOnce(new Error('No answer') as never);
  await expect(setting.client.clearAllWebviewCookies()).rejects.toThrow();
  clearing.mockClear();
  deviceSimulator.secureStoreFailure.set({ on: ['read'], with: 'E_CRYPTO_FAILED' });
  await setting.startApp().clearLeftWebviewCookies();
  expect(clearing).toHaveBeenCalledTimes(1);
});

test('when the user logs out while web views are being signed in, their cookies are cleared again', async () => {
  const setting = await signedIn();
  const { client, account } = setting;
  const release = setting.holdAnswers('/login/webview');
  const late = client.authenticateWebviews(account, 'admin', 'web.login.webview', admin, '/');
  const outcome = expect(late).rejects.toMatchObject({ errorStage: 'login_webview' });
  await setting.answerIsHeld();
  expect(setting.count('POST /login/webview')).toBe(1);
  const before = setting.count('POST /__dev/clear-cookies');
  await client.logout(account);
  release();
  await outcome;
  expect(setting.count('POST /__dev/clear-cookies')).toBeGreaterThan(before);
});

test.each(['the logout', 'the cookies were cleared'])(
  'a web view sign-in without a response doesn’t block the next one after %s',
  async (after) => {
    const { client, account, holdAnswers, answerIsHeld } = await signedIn();
    const handOver = (to: typeof account) =>
      client.authenticateWebviews(to, 'admin', 'web.login.webview', admin, '/', asPage);
    holdAnswers('/login/webview/continue');
    const late = expect(handOver(account)).rejects.toMatchObject({ errorStage: 'redirection' });
    await answerIsHeld();
    if (after === 'the logout') await client.logout(account);
    else await client.clearAllWebviewCookies();
    holdAnswers('/nothing');
    await handOver(after === 'the logout' ? await client.login({ loginPrompt: true }) : account);
    await late;
  },
);

test('a web view sign-in by token without a response doesn’t block the next user', async () => {
  const { client, account, holdAnswers, answerIsHeld } = await signedIn();
  const token = await client.requestAccess(account, params);
  holdAnswers('/login/webview/continue');
  const late = expect(
    client.authenticateWebviewsForBankingWithToken(token, admin, '/'),
  ).rejects.toMatchObject({ errorStage: 'redirection' });
  await answerIsHeld();
  await client.logout(account);
  holdAnswers('/nothing');
  const next = await client.login({ loginPrompt: true });
  await client.authenticateWebviews(next, 'admin', 'web.login.webview', admin, '/', asPage);
  await late;
});

test('if secure storage fails for a moment, a user who has logged out stays logged out', async () => {
  const { client, account } = await signedIn();
  await client.enableAccountBiometricAuthentication();
  await client.logout(account);
  const services = ['Identityv2.AccountsBiometricEnabled'];
  deviceSimulator.secureStoreFailure.set({ on: ['read'], with: 'E_CRYPTO_FAILED', services });
  expect(await client.getLoggedInAccounts()).toEqual([]);
});

test('refreshed tokens that can’t be stored are still used, and the failure is logged', async () => {
  const { client, account } = await signedIn();
  await client.enableAccountBiometricAuthentication();
  const log = jest.spyOn(Observability.logger, 'error').mockImplementation(() => {});
  deviceSimulator.secureStoreFailure.set({ on: ['write'], with: 'E_CRYPTO_FAILED' });
  await client.requestAccess(account, params, true);
  expect(log).toHaveBeenCalledWith(
    expect.objectContaining({ metadata: { code: 'E_CRYPTO_FAILED' } }),
  );
});

test('after a forced logout the phone doesn’t ask for a fingerprint before the password', async () => {
  const { client, account, controls, startApp } = await signedIn();
  await client.enableAccountBiometricAuthentication();
  controls('owner').nextRefresh = 'invalid_grant';
  await expect(client.requestAccess(account, params, true)).rejects.toThrow();
  deviceSimulator.biometryAnswer.set('cancel');
  expect(await startApp().getLoggedInAccounts()).toEqual([]);
});

test('a reset removes all accounts, even if secure storage fails', async () => {
  const { client } = await signedIn();
  deviceSimulator.secureStoreFailure.set({ on: ['reset'], with: 'E_CRYPTO_FAILED' });
  await expect(client.resetAccountBiometricAuthentication()).rejects.toThrow('failed');
  expect(await client.getLoggedInAccounts()).toEqual([]);
});

test('a user who declines the fingerprint prompt and enters their password isn’t asked for it again', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();
  const client = setting.startApp();
  deviceSimulator.biometryAnswer.set('cancel');
  await expect(client.getLoggedInAccounts()).rejects.toThrow('cancelled');
  await client.resetAccountBiometricAuthentication();
  await client.login({ loginPrompt: true });
  deviceSimulator.biometryAnswer.set('confirm');
  await client.enableAccountBiometricAuthentication();
  deviceSimulator.biometryAnswer.set('cancel');
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
});

test('users stay signed in when an analytics listener throws', async () => {
  const setting = await signedIn();
  await setting.client.enableAccountBiometricAuthentication();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  const client = setting.startApp();
  client.addIdentityAnalyticEventListener(({ type }) => {
    if (type === 'identity_mobile_session_length_on_startup') throw new Error('No reports today');
  });
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
});

test('the phone stores the user’s data only when it has changed', async () => {
  const { client, account, service } = await signedIn();
  await client.enableAccountBiometricAuthentication();
  const write = jest.spyOn(secureStore, 'write');
  await client.getUserInfo(account);
  expect(write).not.toHaveBeenCalled();
  Object.assign(service.world.person('owner@harbor.example') ?? {}, { twoStepEnabled: false });
  await client.getUserInfo(account);
  const [stored] = await client.getLoggedInAccounts();
  expect(stored?.userInfo.tfaEnabled).toBe(false);
});

test('requests don’t read secure storage while fingerprint protection is off', async () => {
  const { client, account } = await signedIn();
  await client.enableAccountBiometricAuthentication();
  await client.disableAccountBiometricAuthentication();
  await client.requestAccess(account, params);
  const read = jest.spyOn(secureStore, 'read');
  await client.requestAccess(account, params);
  expect(read).not.toHaveBeenCalled();
});
