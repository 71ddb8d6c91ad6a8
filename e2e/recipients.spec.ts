import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Locator, type Page, test } from '@playwright/test';
import { aPerson, control, signIn } from './app';

declare const deviceSimulator: DeviceSimulator;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function openRecipients(page: Page, person: string) {
  await signIn(page, person, 'Harbor Coffee');
  await button(page, 'Settings').click();
  await button(page, 'Recipients').click();
}

async function swipeAside(page: Page, row: Locator) {
  const box = await row.boundingBox();
  const [x, y] = [(box?.x ?? 0) + (box?.width ?? 0) - 20, (box?.y ?? 0) + (box?.height ?? 0) / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x - 150, y, { steps: 8 });
  await page.mouse.up();
}

test('a company is added by wire, gets another payment method, loses one and goes', async ({
  page,
}) => {
  const person = aPerson('owner', 'recipients');
  await openRecipients(page, person);

  await button(page, 'Add recipient').click();
  const form = page.getByRole('dialog', { name: 'Add recipient' });
  const add = form.getByRole('button', { name: 'Add recipient' });
  const apartment = 'Apartment, suite, etc. (optional)';
  await expect(form.getByLabel('Legal name')).toBeFocused();
  await form.getByRole('radio', { name: 'Business' }).click();
  await form.getByLabel('Legal name').fill('Grünwald & Söhne Kaffeerösterei GmbH');
  await form.getByRole('button', { name: /^Wire transfer/ }).click();
  await form.getByLabel('Routing number').fill('129000021');
  await form.getByLabel('Account number').fill('99887766');
  await form.getByLabel('Address', { exact: true }).fill('1 Pier Road');
  await form.getByLabel(apartment).fill('Dock 4');
  await form.getByLabel('City').fill('Portland');
  await form.getByRole('button', { name: 'State' }).click();
  await page.getByRole('radio', { name: 'Maine' }).click();
  await form.getByLabel('Postal code').fill('04101');
  await add.click();
  const refused = form.getByLabel('Routing number, Enter a valid routing number.');
  await expect(refused).toBeFocused();
  await refused.fill('129000020');
  await add.click();

  await button(page, /^Grünwald/).click();
  await button(page, 'Wire transfer ·· 7766').click();
  await expect(page.getByLabel('Account number')).toHaveValue('99887766');
  await expect(page.getByLabel(apartment)).toHaveValue('Dock 4');
  await button(page, 'Close').click();
  await button(page, 'Add payment method').click();
  await page.getByLabel('Routing number').fill('129000020');
  await page.getByLabel('Account number').fill('5544');
  await button(page, 'Add method').click();
  await expect(button(page, 'ACH transfer ·· 5544')).toBeVisible();

  await button(page, 'Edit').click();
  await button(page, 'Reveal actions').first().click();
  await button(page, 'Delete payment method').first().click();
  await button(page, 'Back').click();
  await button(page, 'Keep editing').click();
  await button(page, 'Done').click();
  await expect(button(page, 'Edit')).toBeVisible();
  await expect(page.getByText('Wire transfer ·· 7766')).toHaveCount(0);

  await button(page, 'Back').click();
  const row = button(page, /^Grünwald/);
  await swipeAside(page, row);
  await control(page, person, { operations: { DeleteTransferRecipient: 500 } });
  await button(page, /^Delete Grünwald/).click();
  await expect(page.getByText(/^There was a problem deleting/)).toBeVisible();
  await control(page, person, { operations: {} });
  await button(page, /^Delete Grünwald/).click();
  await expect(row).toHaveCount(0);
});

test('of many recipients only the visible ones are rendered', async ({ page }) => {
  const answer = page.waitForResponse(/operation=RecipientsScreen/);
  await openRecipients(page, aPerson('owner', 'many'));
  const response = await answer;
  const json = await response.json();
  const [one] = json.data.business.transferRecipients;
  json.data.business.transferRecipients = Array.from({ length: 150 }, (_, i) => ({
    ...one,
    id: `${i}`,
    name: `Supplier ${i}`,
    nickname: null,
  }));
  const headers = response.headers();
  await page.route(/operation=RecipientsScreen/, (route) => route.fulfill({ headers, json }));
  await button(page, 'Back').click();
  const row = page.getByRole('button', { name: 'Supplier 2', exact: true });
  // The row that was just pressed ignores further presses for this time.
  await page.waitForTimeout(750);
  await button(page, 'Recipients').click();
  await row.waitFor();
  const last = page.getByRole('button', { name: 'Supplier 149', exact: true });
  await expect(last).toHaveCount(0);
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 150 * 100);
  await expect(last).toBeInViewport();
  expect(await button(page, /^Supplier/).count()).toBeLessThan(50);
});

test('a user without recipients creates one while sending money', async ({ page }) => {
  await signIn(page, aPerson('owner', 'first-recipient'), 'Harbor Roastery');
  await button(page, 'Move money').click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await button(page, 'Select recipient').click();
  await button(page, 'Create recipient').click();
  const name = page.getByLabel('Legal name');
  // The field takes the focus a moment after it has appeared.
  await expect(name).toBeFocused();
  await name.fill('Ada Pruitt');
  await page.getByLabel('Routing number').fill('129000020');
  await page.getByLabel('Account number').fill('20081146');
  await page.keyboard.press('Enter');
  await expect(page.getByText('ACH transfer to ·· 1146')).toBeVisible();
  await expect(page.getByRole('dialog', { name: 'Select recipient' })).toHaveCount(0);
});

test('the keyboard covers no field in use, also where texts are large and German', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 780 });
  await openRecipients(page, aPerson('owner', 'keyboard'));
  await page.evaluate(() => {
    deviceSimulator.locales.set(['de-DE']);
    deviceSimulator.fontScale.set(2);
  });
  await button(page, 'Empfänger hinzufügen').click();
  await expect(page.getByLabel('Rechtlicher Name')).toBeFocused();
  await button(page, /^Eilüberweisung/).click();
  await page.evaluate(() => deviceSimulator.keyboardHeight.set(290));
  for (const label of ['Rechtlicher Name', 'Kontonummer', 'Stadt', 'Postleitzahl', 'Kurzname']) {
    const field = page.getByLabel(label);
    await field.focus();
    await expect(async () => {
      const box = await field.boundingBox();
      expect(box?.y).toBeGreaterThan(60);
      expect((box?.y ?? 0) + (box?.height ?? 0)).toBeLessThan(780 - 290);
    }).toPass();
  }
});
