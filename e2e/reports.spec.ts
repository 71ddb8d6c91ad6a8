import { expect, test } from '@playwright/test';

test('the first screen is reported to the event pipeline', async ({ page }) => {
  const answer = page.waitForResponse((response) => response.url().endsWith('/v1/produce'));
  await page.goto('/');
  const request = (await answer).request();
  expect(request.postDataJSON()).toMatchObject({
    schema_id: 'jorv_mobile_screen_view/2.1',
    payload: { screen_name: 'Welcome', application: 'Ledgora Mobile' },
  });
  const received = await page.evaluate(
    async (inbox) => (await fetch(inbox)).json(),
    new URL('/', request.url()).href,
  );
  expect(received).toContainEqual(expect.objectContaining(request.postDataJSON()));
});

test('an error before the first screen is reported', async ({ page }) => {
  await page.addInitScript(() => {
    window.matchMedia = () => {
      throw new Error('broken at start');
    };
  });
  const report = page.waitForRequest((request) => request.url().endsWith('/reports'));
  await page.goto('/');
  expect((await report).postDataJSON()).toMatchObject({
    errors: [{ errorMessage: 'broken at start' }],
    unhandled: true,
  });
});
