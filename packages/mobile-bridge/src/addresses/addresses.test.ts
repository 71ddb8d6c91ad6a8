import * as urls from './adminUrls';
import { cleanedPathname, getCanonicalTarget } from './canonicalTargets';

const admin = 'https://admin.vendrix.com';
const shop = 'harbor.vendrixshops.com';
const localShop = 'harbor.shops.ledgora.localhost';

test.each([
  ['/store/harbor/orders?a=1#b', shop, `${admin}/store/harbor/orders?a=1#b`],
  ['/store/harbor/orders', localShop, 'https://admin.ledgora.localhost/store/harbor/orders'],
  ['/admin/orders', shop, `https://${shop}/admin/orders`],
  ['/orders', shop, undefined],
  ['//evil.example/admin', shop, undefined],
  ['/admin/orders', undefined, undefined],
])('the path %s in the admin of %s is %s', (path, shopDomain, url) => {
  expect(urls.createAdminUrl(path, shopDomain)?.href).toBe(url);
});

test.each([
  [shop, true, `${admin}/store/harbor/cached-web-view`],
  [shop, false, `https://${shop}/admin/cached-web-view`],
  ['', true, 'about:blank'],
])('views of the shop "%s" wait (in the new admin: %s) at %s', (shopDomain, isToravel, url) => {
  expect(urls.createCachedWebViewUrl(shopDomain, isToravel)).toBe(url);
});

test.each([
  [`https://${shop}/admin/auth/login/`, true],
  [`https://${shop}/admin/auth/login?login_token=1`, false],
  [`https://other.vendrixshops.com/admin/auth/login`, false],
  ['https://identity.vendrix.com/anything', true],
  ['http://identity.vendrix.com/login', false],
])('%s asks for a sign-in: %s', (url, isLogin) => {
  expect(urls.isLoginUrl(url, shop)).toBe(isLogin);
});

test.each([
  [`${admin}/store/harbor/orders`, true],
  ['https://apps.ledgora.localhost/inbox', true],
  [`https://${shop}/admin/orders`, true],
  [`https://${shop}/products/sail`, false],
  [`https://${shop}/admin/app_store`, false],
  ['https://other.vendrixshops.com/admin/orders', false],
  ['http://admin.vendrix.com/store/harbor', false],
  ['https://admin.vendrix.com:8443/store/harbor', false],
  ['https://admin.vendrix.com.evil.example/store/harbor', false],
  ['https://evil.example/#https://admin.vendrix.com/', false],
  ['about:blank', false],
])('the app talks to %s: %s', (url, isTrusted) => {
  expect(urls.isTrusted(url, shop)).toBe(isTrusted);
});

test('a sign-in to the older admin leads back to the page, and reports of its failure contain no token', async () => {
  const page = `https://${shop}/admin/orders?a=1`;
  const trackEvent = jest.fn();
  const sign = (token: () => Promise<string>) =>
    urls.generateLegacyAuthenticatedUrl(page, shop, token, { trackEvent });
  expect(await sign(async () => 'T0k')).toBe(
    `https://${shop}/admin/auth/login?login_token=T0k&return_to=${encodeURIComponent(page)}`,
  );
  expect(await sign(async () => '')).toBeUndefined();
  expect(trackEvent).not.toHaveBeenCalled();
  expect(await sign(() => Promise.reject(new Error('T0k')))).toBeUndefined();
  expect(trackEvent.mock.calls).toEqual([
    [{ type: 'auth-legacy-failure', payload: { url: page } }],
  ]);
});

test.each([
  ['', 'unknown'],
  ['no address', 'unknown'],
  [`${admin}/store/my-shop/products/123`, '/products/:id'],
  [`https://${shop}/admin/orders/1001/refund`, '/orders/:id/refund'],
  [`${admin}/store/my-shop`, '/home'],
  [`https://${shop}/admin/`, '/home'],
  [`${admin}/store/my-shop/apps/some-app/settings/7`, '/apps/:key'],
  [`${admin}/store/my-shop/reports/sales/daily`, '/reports/:key/:report_type'],
  [`${admin}/store/my-shop/ab/settings`, '/:id/settings'],
  [`${admin}/store/my-shop/custom_data/a/b`, '/custom_data/:subpage'],
  [`https://${shop}/products/sail`, ':shop.vendrixshops.com'],
  ['https://help.ledgora.localhost/cards', 'help.ledgora.localhost'],
  ['data:text/csv;base64,c2VjcmV0', 'data:text/csv'],
  ['data:text/csv,secret', 'data:text/csv'],
  ['data:image/png;base64,AA', 'external_hostname'],
  ['about:blank', 'external_hostname'],
])('reports call %s "%s"', (url, target) => {
  expect(getCanonicalTarget(url)).toBe(target);
});

test('a new screen receives its path without the shop, and without the part inside an app', () => {
  expect(cleanedPathname('/store/my-shop/apps/some-app/settings/7')).toBe('/apps/:key/');
  expect(cleanedPathname('/store/my-shop/products/123')).toBe('/products/123');
});
