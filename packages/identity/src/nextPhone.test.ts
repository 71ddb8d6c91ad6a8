import { identityModule } from '@ledgora/platform';
import { createIdentitySetting } from './testClient';

const pause = (ms = 20) => new Promise((resolve) => setTimeout(resolve, ms));

/** A user who has signed in on their previous phone. `startNext` starts the app on the next one. */
async function lastPhone(sub?: string) {
  const setting = createIdentitySetting({ blockStoreEnabledAndroid: true });
  setting.signInAs('owner');
  const owner = setting.service.world.person('owner@harbor.example');
  if (sub) Object.assign(owner ?? {}, { sub });
  const client = setting.startApp();
  client.experiments.setExperiment('blockStoreAndroidWriteEnabled', true);
  const account = await client.login({ loginPrompt: true });
  // The tokens are copied after the login.
  while (!(await client.getBlockStoreAndroidStoredAccountUUIDs()).length) await pause();
  const results: unknown[] = [];
  const startNext = () => {
    const next = setting.startApp();
    next.addIdentityAnalyticEventListener(({ type, observePayload }) => {
      if (type === 'identity_mobile_device_migration')
        results.push(
          observePayload?.attributes?.failureCategory ?? observePayload?.attributes?.result,
        );
    });
    return next;
  };
  return { ...setting, client, account, startNext, results };
}

test('users stay signed in when they move to a new phone', async () => {
  const { account, startNext, results } = await lastPhone();
  const next = startNext();
  const { sub } = account.userInfo;
  expect(await next.restoreAllAccountsFromBlockStoreAndroid(new Set())).toEqual({
    successCount: 1,
    failedCount: 0,
    skippedCount: 0,
    firstRestoredAccountId: sub,
  });
  expect((await next.getLoggedInAccounts()).map(({ email }) => email)).toEqual([account.email]);
  await next.restoreAllAccountsFromBlockStoreAndroid(new Set([sub]));
  expect(results).toEqual(['success', 'skipped']);
});

test('accounts are restored at the next start if the first one has no network', async () => {
  const { startNext, results, dropAnswers } = await lastPhone();
  dropAnswers('/oauth/userinfo');
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  dropAnswers('/nothing');
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['network', 'success']);
});

test('accounts are restored even if a response is lost', async () => {
  const { startNext, results, dropAnswers } = await lastPhone();
  dropAnswers('/oauth/token', 1);
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['success']);
});

test('accounts aren’t lost if the store can’t be read for a moment', async () => {
  // This id contains the status codes of refusals.
  const { account, startNext, results } = await lastPhone('40140340-1403-4014-8034-014034014034');
  if (!identityModule) throw new Error('The phone has no module');
  jest
    .spyOn(identityModule, 'getBlockStoreTokensForIdAndroid')
    .mockRejectedValueOnce(new Error('not now'));
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['no_credentials']);
  await pause();
  expect(await startNext().getBlockStoreAndroidStoredAccountUUIDs()).toEqual([
    account.userInfo.sub,
  ]);
});

test('an account that the service refuses is not tried again', async () => {
  const { client, account, startNext, results, controls } = await lastPhone();
  controls('owner').nextRefresh = 'invalid_grant';
  const next = startNext();
  await next.restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['auth']);
  expect(await next.getBlockStoreAndroidStoredAccountUUIDs()).toEqual([]);
  await expect(next.restoreAccountFromBlockStoreAndroid('nobody')).rejects.toThrow(
    'No Block Store credentials found for account UUID: nobody',
  );
  await client.logout(account);
});

test('after a logout there is nothing to restore on the next phone', async () => {
  const { client, account, startNext } = await lastPhone();
  await client.logout(account);
  expect(await startNext().getBlockStoreAndroidStoredAccountUUIDs()).toEqual([]);
});

test('an older point of sale stays signed in', async () => {
  const client = createIdentitySetting().startApp();
  const exchange = (token: string) =>
    client.exchangePOSXAuthTokenForIdentitySession(
      'https://a/admin',
      'pos',
      ['openid'],
      token,
      'd',
    );
  expect((await exchange('pos-solo@harbor.example')).email).toBe('solo@harbor.example');
  await expect(exchange('made-up')).rejects.toMatchObject({ isAuthError: true });
  expect(await client.getLoggedInAccounts()).toHaveLength(1);
});
