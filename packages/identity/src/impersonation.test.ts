import { deviceSimulator } from '@ledgora/platform';
import { createIdentitySetting, params } from './testClient';

const keys = { publicAccessToken: 'public key', localPublicAccessToken: 'local key' };
const shop = 'harbor-coffee.vendrixshops.com';

/** The app of a staff member, and the servers that issue their token for a shop. */
function staff({ impersonationSupported = true, shopUrl = shop, email = 'ada@vendrix.com' } = {}) {
  const setting = createIdentitySetting({ impersonationSupported, impersonationApiKeys: keys });
  const sent: string[] = [];
  deviceSimulator.network.connect(async ({ url, headers, method }) => {
    const secret = headers.get('x-vendrix-api-token') ?? headers.get('x-vendrix-access-token');
    sent.push(`${method} ${url} ${secret}`);
    if (url.endsWith('/mal')) return Response.json({ access_token: 'first', shop_url: shopUrl });
    if (url.endsWith('/xauth_refresh'))
      return Response.json({ permission: { access_token: 'ledgora_admin_1' } });
    if (url.endsWith('/graphql'))
      return Response.json({
        data: {
          staffMember: { firstName: 'Ada', lastName: 'Staff', email: email || undefined },
          shop: { name: 'Harbor Coffee', id: 'gid://vendrix/Shop/101' },
        },
      });
    return Response.json({});
  });
  return { ...setting, sent, client: setting.startApp() };
}

test('staff act for a shop until they log out, also after a restart', async () => {
  const { client, sent, startApp } = staff();
  await client.impersonateMalToken('https://staff.vendrix.com/mal');
  expect(sent).toContain('GET https://staff.vendrix.com/mal public key');
  expect(sent).toContain(`POST https://${shop}/admin/api/xauth_refresh first`);

  const [before] = await client.getLoggedInAccounts();
  if (!before) throw new Error('Nobody is there');
  const later = startApp();
  // Web views are not signed in while staff act for a shop, not even during the start.
  const page = 'https://admin.ledgora.localhost';
  await later.authenticateWebviews(before, params.audience, 'scope', page, `${page}/store`);
  const [account] = await later.getLoggedInAccounts();
  if (!account) throw new Error('Nobody is there');
  expect([later.isImpersonating(), account.email]).toEqual([true, 'ada@vendrix.com']);
  expect((await later.requestAccess(account, params)).value).toBe('ledgora_admin_1');
  await later.logout(account);
  expect(sent.at(-1)).not.toContain('first');
  expect(sent).toContain(`DELETE https://${shop}/api/revoke ledgora_admin_1`);
  expect([later.isImpersonating(), await later.getLoggedInAccounts()]).toEqual([false, []]);
  expect(await later.impersonationData()).toBeNull();
});

test.each([
  ['https://staff.vendrix.com/mal', `${shop}.evil.example`],
  ['https://staff.vendrix.com/mal', `http://${shop}`],
  ['http://staff.vendrix.com/mal', shop],
])('no token is sent from %s to %s', async (url, shopUrl) => {
  const { client, sent } = staff({ shopUrl });
  await expect(client.impersonateMalToken(url)).rejects.toThrow();
  expect(sent.filter((request) => /first|http:/.test(request))).toEqual([]);
  expect(client.isImpersonating()).toBe(false);
});

test('a staff member without a complete name or address keeps the placeholders', async () => {
  const { client } = staff({ email: '' });
  await client.impersonateXauth('token', shop);
  expect(await client.impersonationData()).toMatchObject({
    email: 'placeholder@vendrix.com',
    firstName: 'placeholderFirstName',
  });
});

test('builds for merchants don’t support impersonation', async () => {
  const { client, sent } = staff({ impersonationSupported: false });
  await expect(client.impersonateXauth('token', shop)).rejects.toThrow('disabled');
  expect(sent.filter((request) => request.includes('token'))).toEqual([]);
});
