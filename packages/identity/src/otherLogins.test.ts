import { until } from '@ledgora/local-service';
import { identityModule } from '@ledgora/platform';
import { createIdentitySetting, params } from './testClient';

/** The service answers with the code of another login, which an attacker may have inserted. */
function slipInAnotherLogin({ service }: ReturnType<typeof createIdentitySetting>) {
  const { sessions } = service.world;
  const grantCode = sessions.grantCode.bind(sessions);
  jest
    .spyOn(sessions, 'grantCode')
    .mockImplementation((grant) => grantCode({ ...grant, nonce: 'foreign' }));
}

afterEach(() => {
  jest.restoreAllMocks();
  delete process.env.EXPO_PUBLIC_CLOUDFLARE_BYPASS_HEADER;
});

describe('a staff member signs in by their PIN', () => {
  async function sharedTill() {
    const setting = createIdentitySetting();
    setting.signInAs('owner');
    const client = setting.startApp();
    const rootAccount = await client.login({ loginPrompt: true });
    await client.sendProofOfPossessionKey(rootAccount, 'till-1', 'group');
    const enter = (pin: string) =>
      client.pinLogin({
        deviceId: 'till-1',
        keychainSharingAccessGroup: 'group',
        rootAccount,
        email: 'solo@harbor.example',
        pin,
      });
    return { ...setting, client, rootAccount, enter };
  }

  test('on a device that is signed in to another account', async () => {
    const { client, rootAccount, enter, events } = await sharedTill();
    expect(await enter('2468')).toMatchObject({
      type: 'authorized',
      pinAccount: { email: 'solo@harbor.example', accountType: 'pin' },
    });
    expect(events.map(({ type }) => type)).toContain('pinLogin');
    expect(await client.getLoggedInPINAccounts(rootAccount)).toHaveLength(1);
    expect(await client.getLoggedInAccounts()).toHaveLength(1);
  });

  test('and stays signed in when the tokens are renewed', async () => {
    const { client, enter, events } = await sharedTill();
    const result = await enter('2468');
    if (result.type !== 'authorized') throw result.error;
    const tokens = [];
    for (let i = 0; i < 3; i++)
      tokens.push((await client.requestAccessToIdentity(result.pinAccount, true)).value);
    expect(new Set(tokens).size).toBe(3);
    const renewals = events.filter(({ type }) => type === 'identityTokenRefreshed');
    expect(renewals).toHaveLength(3);
  });

  test('and can use services until another user signs in on the device', async () => {
    const { client, rootAccount, enter, signInAs } = await sharedTill();
    const result = await enter('2468');
    if (result.type !== 'authorized') throw result.error;
    await expect(client.requestAccess(result.pinAccount, params)).resolves.toBeDefined();
    await expect(client.getUserInfo(result.pinAccount)).resolves.toBeDefined();

    signInAs('guest');
    await client.login({ loginPrompt: true, replacesStoredAccounts: true });
    expect(await client.getLoggedInPINAccounts(rootAccount)).toEqual([]);
    await expect(client.requestAccess(result.pinAccount, params)).rejects.toThrow();
  });

  test('in a separate session, even if they are also signed in by themselves', async () => {
    const { client, enter, signInAs } = await sharedTill();
    signInAs('solo');
    const own = await client.login({ loginPrompt: true });
    const result = await enter('2468');
    if (result.type !== 'authorized') throw result.error;
    await client.logout(result.pinAccount);
    await expect(client.requestAccessToIdentity(own, true)).resolves.toBeDefined();
  });

  test('but not with a wrong PIN, nor from a device with an unknown key', async () => {
    const { client, rootAccount, enter } = await sharedTill();
    expect(await enter('0000')).toMatchObject({ type: 'bad_request', error: { statusCode: 401 } });
    await client.deleteProofOfPossessionKey('till-1');
    expect(await enter('2468')).toMatchObject({ type: 'bad_request' });
    await client.rotateProofOfPossessionKey(rootAccount, 'till-1', 'group');
    expect(await enter('2468')).toMatchObject({ type: 'authorized' });
  });

  test('but not with the response to another login', async () => {
    const { client, rootAccount, enter, rewriteRedirects } = await sharedTill();
    rewriteRedirects((url) => url.replace(/state=[^&]+/, 'state=foreign'));
    expect(await enter('2468')).toMatchObject({ type: 'server_error' });
    expect(await client.getLoggedInPINAccounts(rootAccount)).toEqual([]);
  });

  test('but not with the ID token of another login', async () => {
    const setting = await sharedTill();
    slipInAnotherLogin(setting);
    expect(await setting.enter('2468')).toMatchObject({ type: 'server_error' });
    expect(await setting.client.getLoggedInPINAccounts(setting.rootAccount)).toEqual([]);
  });

  test('also when a response is lost, unless all of them are', async () => {
    const { enter, dropAnswers } = await sharedTill();
    dropAnswers('/api/v1/pin_account_logins', 1);
    expect(await enter('2468')).toMatchObject({ type: 'authorized' });
    dropAnswers('/api/v1/pin_account_logins');
    expect(await enter('2468')).toMatchObject({ type: 'unknown_failure' });
  });

  test('but not after the device’s account was logged out meanwhile', async () => {
    const { client, rootAccount, enter, events, holdAnswers, count } = await sharedTill();
    const release = holdAnswers('/oauth/userinfo');
    const result = enter('2468');
    await until(() => count('GET /oauth/userinfo') === 2);
    const loggedOut = client.logout(rootAccount);
    await until(() => events.some(({ type }) => type === 'logout'));
    release();
    await loggedOut;
    expect(await result).toMatchObject({ type: 'unknown_failure' });
    expect(await client.getLoggedInPINAccounts(rootAccount)).toEqual([]);
  });
});

describe('an automated run signs in', () => {
  const redirectUrl = 'com.vendrix.ledgora://auth/callback';
  function robot(bypassHeader = 'X-Robot') {
    process.env.EXPO_PUBLIC_CLOUDFLARE_BYPASS_HEADER = bypassHeader;
    const setting = createIdentitySetting({ testAccountConfig: { redirectUrl } });
    const client = setting.startApp();
    client.setUseTestAccount(true, { email: 'solo@harbor.example', password: 'ledgora' });
    return { ...setting, client };
  }

  test('with its own password', async () => {
    const { client } = robot();
    const account = await client.login({});
    expect([account.email, account.countryCode]).toEqual(['solo@harbor.example', 'US']);
    expect(() => client.setUseTestAccount(true, { email: 'a@b.example' })).toThrow(
      'Test account password is required.',
    );
  });

  test.each([
    [/code=[^&]+&/, '', 'Authorization code not found in callback URL'],
    [/state=[^&]+/, '', 'State not found in callback URL'],
    [/state=[^&]+/, 'state=foreign', 'The callback URL is for another login'],
  ])('but not when %s of the final URL is "%s"', async (part, replacement, message) => {
    const { client } = robot();
    if (!identityModule) throw new Error('The phone has no module');
    const { openLoginAuth } = identityModule;
    jest
      .spyOn(identityModule, 'openLoginAuth')
      .mockImplementation(async (...login) =>
        (await openLoginAuth(...login)).replace(part, replacement),
      );
    await expect(client.login({})).rejects.toThrow(message);
    expect(await client.getLoggedInAccounts()).toEqual([]);
  });

  test('but not with the ID token of another login', async () => {
    const setting = robot();
    slipInAnotherLogin(setting);
    await expect(setting.client.login({})).rejects.toThrow('The ID token is for another login');
  });

  test('but not in a build for users', async () => {
    await expect(robot('').client.login({})).rejects.toThrow('bypass header is unavailable');
  });
});

test('a developer build registers itself by its name', async () => {
  const { startApp, signInAs } = createIdentitySetting({
    buildType: 'development',
    runOnDebugServer: true,
    identityOAuthConfig: {
      clientConfig: { clientName: 'my-ledgora' },
      redirectUrl: 'com.vendrix.ledgora://auth/callback',
      scopes: ['openid', 'email'],
    },
  });
  signInAs('solo');
  const client = startApp();
  expect((await client.login({})).email).toBe('solo@harbor.example');
  expect(await client.requestAudienceId('my-ledgora')).toMatch(/^[0-9a-f-]{36}$/);
});
