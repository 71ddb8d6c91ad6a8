import { expect, type Page, test } from '@playwright/test';
import { aPerson, control, signIn } from './app';

/** Swipes a row far enough to keep it open. */
async function swipe(page: Page, text: string) {
  const row = await page.getByText(text).boundingBox();
  if (!row) throw new Error(`Nothing reads ${text}`);
  const y = row.y + row.height / 2;
  await page.mouse.move(row.x + 150, y);
  await page.mouse.down();
  await page.mouse.move(row.x + 20, y, { steps: 12 });
  await page.mouse.up();
}

test('a merchant links an account at another bank and deletes it again', async ({ page }) => {
  const owner = aPerson('owner', 'links-bank');
  await signIn(page, owner, 'Harbor Coffee');
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Linked accounts' }).click();
  await page.getByRole('button', { name: 'Link account' }).click();
  await expect(page.getByText('Dockside Bank')).toBeVisible();

  await control(page, owner, { operations: { DeleteLinkedAccount: 500 } });
  await swipe(page, 'Dockside Bank');
  const remove = page.getByRole('button', { name: 'Delete Dockside Bank ·· 4417' });
  await remove.click();
  await expect(page.getByText('There was a problem deleting the account.')).toBeVisible();
  await control(page, owner, { operations: {} });
  await remove.click();
  await expect(page.getByText('Dockside Bank')).toHaveCount(0);
  await expect(page.getByText('First Coast Bank')).toBeVisible();
});

test.describe('with motion', () => {
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('a page fades in without a flash, also on a slow phone', async ({ page }) => {
    await signIn(page, aPerson('owner', 'fades'), 'Harbor Coffee');
    await page.getByRole('button', { name: 'Settings' }).click();
    const phone = await page.context().newCDPSession(page);
    await phone.send('Emulation.setCPUThrottlingRate', { rate: 8 });
    const opacities = page.evaluate(async () => {
      const seen: number[] = [];
      const opacityOf = (part: Element | null): number =>
        part ? Number(getComputedStyle(part).opacity) * opacityOf(part.parentElement) : 1;
      for (let end = Number.POSITIVE_INFINITY; performance.now() < end; ) {
        await new Promise(requestAnimationFrame);
        const row = document.querySelector('[aria-label^="First Coast Bank"]');
        if (!row) continue;
        seen.push(opacityOf(row));
        end = Math.min(end, performance.now() + 1000);
      }
      return seen;
    });
    await page.getByRole('button', { name: 'Linked accounts' }).click();
    const seen = await opacities;
    expect(seen.at(-1)).toBe(1);
    expect(seen).toEqual([...seen].sort((one, other) => one - other));
  });
});
