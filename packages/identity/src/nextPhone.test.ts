import { identityModule } from '@ledgora/platform';
import { createIdentitySetting } from './testClient';

const pause = (ms = 20) => new Promise((resolve) => setTimeout(resolve, ms));

/** Somebody who was signed in on their last phone; each start is one without memory. */
async function lastPhone(sub?: string) {
  const setting = createIdentitySetting({ blockStoreEnabledAndroid: true });
  setting.signInAs('owner');
  const owner = setting.service.world.person('owner@harbor.example');
  if (sub) Object.assign(owner ?? {}, { sub });
  const client = setting.startApp();
  client.experiments.setExperiment('blockStoreAndroidWriteEnabled', true);
  const account = await client.login({ loginPrompt: true });
  // The copy is made after the login.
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

test('people are signed in on their next phone as on the last one', async () => {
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

test('a start without network costs nobody their account', async () => {
  const { startNext, results, dropAnswers } = await lastPhone();
  dropAnswers('/oauth/userinfo');
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  dropAnswers('/nothing');
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['network', 'success']);
});

test('a lost answer costs nobody their account', async () => {
  const { startNext, results, dropAnswers } = await lastPhone();
  dropAnswers('/oauth/token', 1);
  await startNext().restoreAllAccountsFromBlockStoreAndroid(new Set());
  expect(results).toEqual(['success']);
});

test('a store that can not be read for a moment keeps its copies', async () => {
  // It looks like the number of a refusal.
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

test('what the service refuses is not tried again', async () => {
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

test('a logout leaves nothing to the next phone', async () => {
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
