import { expect, test } from '@playwright/test';
import { aPerson, control } from './app';

test('a page of the admin signs in by itself when it opens outside the app', async ({
  page,
  baseURL,
}) => {
  const admin = baseURL?.replace('//', '//admin.');
  await page.goto(`${admin}/store/harbor-coffee/finance/cards/8841950/replace`);
  const signIn = async () => {
    await page.getByLabel('Email').fill(aPerson('owner', 'admin'));
    await page.getByLabel('Password').fill('ledgora');
    await page.getByRole('button', { name: 'Sign in' }).click();
  };
  const order = () => page.getByRole('button', { name: 'Order replacement' }).click();
  await signIn();
  await page.getByLabel('Why?').selectOption('It is damaged');
  // The session ends before the form is sent.
  await page.context().clearCookies();
  await order();
  await signIn();
  await expect(page.getByLabel('Why?')).toHaveValue('damaged');
  await order();
  await expect(page.getByRole('heading', { name: 'Your new card is ordered' })).toBeVisible();

  // The user is now signed in on the other pages, too.
  await page.goto(`${admin}/store/harbor-coffee/vendrix-ledgora/account`);
  await expect(page.getByRole('heading', { name: 'Harbor Coffee' })).toBeVisible();
});

test('a form whose session has expired keeps its inputs, but no ID number', async ({
  page,
  baseURL,
}) => {
  const person = aPerson('owner', 'late');
  const signIn = async () => {
    await page.getByLabel('Email').fill(person);
    await page.getByLabel('Password').fill('ledgora');
    await page.getByRole('button', { name: 'Sign in' }).click();
  };
  await page.goto('/');
  await control(page, person, { verification: 'active' });
  const admin = baseURL?.replace('//', '//admin.');
  await page.goto(`${admin}/store/harbor-coffee/vendrix-ledgora/account`);
  await signIn();
  await page.getByLabel('Document').selectOption('Passport');
  await page.getByLabel('Its number').fill('C01X00T47');
  await page.context().clearCookies();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
  await page.goto(`${admin}/page.js`);
  const kept = await page.evaluate(() => JSON.stringify([sessionStorage, localStorage]));
  expect(kept).toContain('Passport');
  expect(kept).not.toContain('C01X00T47');
  await page.goBack();
  await signIn();
  await expect(page.getByLabel('Document')).toHaveValue('Passport');
  await expect(page.getByLabel('Its number')).toHaveValue('');
});

test('developers can let days pass at the bank and requests fail', async ({ page }) => {
  await page.goto(`/__dev/control?person=${encodeURIComponent(aPerson('rare', 'control'))}`);
  const shipped = page.getByRole('button', { name: 'Ordered cards are shipped' });
  await shipped.click();
  await expect(shipped).toHaveText(/\d$/);
  await shipped.click();
  await expect(shipped).toHaveText(/nothing to do$/);

  await page.getByLabel('Receipt').selectOption('404');
  await expect(page.locator('.set')).toContainText('Receipt');
  await page.reload();
  await expect(page.getByLabel('Receipt')).toHaveValue('404');
  await page.getByRole('button', { name: 'All as usual' }).click();
  await expect(page.getByLabel('Receipt')).toHaveValue('"ok"');
});

test('the servers compress their responses', async ({ page }) => {
  const packed: string[] = [];
  page.on('response', (answer) => {
    const { pathname } = new URL(answer.url());
    if (answer.headers()['content-encoding'] === 'gzip') packed.push(pathname);
  });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Log in with Vendrix' })).toBeVisible();
  await page.goto('/__dev/control');
  for (const path of [/^\/$/, /\/index-.*\.js$/, /\/control$/])
    expect(packed).toContainEqual(expect.stringMatching(path));
  expect(packed).not.toContainEqual(expect.stringMatching(/\.(woff2|png)$/));
});
