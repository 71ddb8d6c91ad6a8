import { expect, test } from '@playwright/test';

test('the first screen shows what the service said', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByText('1.0.0')).toBeVisible();
});
