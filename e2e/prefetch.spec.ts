import { expect, test } from '@playwright/test';
import { createWebViewEndpoint } from '../packages/mobile-bridge/src/rpc/createWebViewEndpoint';
import { aPerson } from './app';

test('a page that the admin has prefetched is not loaded again', async ({ page }) => {
  // The test plays the app's side of the bridge.
  const { endpoint, onMessage } = createWebViewEndpoint({
    postMessage: (text) =>
      void page
        .evaluate((data) => document.dispatchEvent(new MessageEvent('message', { data })), text)
        // The page may still send requests when the test has ended.
        .catch(() => {}),
  });
  let isRegistered = () => {};
  const registration = new Promise<void>((resolve) => {
    isRegistered = resolve;
  });
  const app = { setTitleBar() {}, onPageLoad() {}, interceptNavigation: () => true };
  endpoint.expose({ ready: () => void endpoint.call('register', app).then(isRegistered) });
  await page.exposeFunction('tellApp', onMessage);
  await page.addInitScript(() => {
    const { tellApp } = window as typeof window & { tellApp(text: string): void };
    Object.assign(window, { ReactNativeWebView: { postMessage: tellApp } });
  });

  const admin = new URL(test.info().project.use.baseURL ?? '');
  admin.host = `admin.${admin.host}`;
  await page.goto(`${admin}store/harbor-coffee/home`);
  await page.getByLabel('Email').fill(aPerson('owner', 'ahead'));
  await page.getByLabel('Password').fill('ledgora');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await registration;

  const fetched: string[] = [];
  page.on('request', (request) => void fetched.push(new URL(request.url()).pathname));
  expect(await endpoint.call('prefetch', '/orders')).toBe(true);
  expect(await endpoint.call('prefetch', '/store/harbor-coffee/gone')).toBe(false);
  await page.getByRole('link', { name: 'Orders' }).click();
  await expect(page.getByRole('heading', { name: 'Orders' })).toBeVisible();
  expect(fetched).toEqual(['/store/harbor-coffee/orders', '/store/harbor-coffee/gone']);
});
