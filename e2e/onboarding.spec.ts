/*
 * Drives the forms for opening a business account, from the start page either to an early way out
 * or to the review before submitting. Both tests rely on the hook, which switches the feature on
 * and loads the app, and they move through the pages by `press` and `fillInAll`. The address is
 * shared by the person and the business, and the person's data is reused with a few fields
 * replaced.
 */
import { expect, type Page, test } from '@playwright/test';
import { aPerson, fillIn, signIn } from './app';

/**
 * Of several matches it clicks the last in the document. A string also matches part of a name,
 * whatever its case, so patterns with ^ are used where the start of the name matters.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).last().click();

async function fillInAll(page: Page, fields: Record<string, string>) {
  // Fields are filled one after another in the order of the keys. A label that isn't on the page
  // makes the test wait and then fail.
  for (const [label, text] of Object.entries(fields))
    await page.getByLabel(label, { exact: true }).last().fill(text);
}
const address = {
  'Phone number': '(207) 555-0142',
  Address: '48 Wharf Street',
  City: 'Portland',
  State: 'ME',
  'Zip code': '04101',
  Country: 'USA',
};
const person = {
  'First name': 'Ada',
  'Last name': 'Reed',
  'Date of birth (YYYY-MM-DD)': '19900115',
  Email: 'ada@harbor.example',
  'SSN or ITIN': '900700001',
  'Job title': 'Owner',
  ...address,
};

test.beforeEach(async ({ page }) => {
  // Init scripts run before the page's own, so the flag is already stored when the app first reads
  // it. This must come before `goto`.
  await page.addInitScript(() =>
    localStorage.setItem(
      'ledgora:DEVICE_FLAG_OVERRIDE_VALUES',
      JSON.stringify({ ONBOARDING_ENABLED_FLAG: true }),
    ),
  );
  await page.goto('/');
});

test('a user who may not open an account returns to the list of businesses', async ({ page }) => {
  await press(page, 'Log in with Vendrix');
  await fillIn(page, aPerson('owner', 'employee'));
  await press(page, 'Create new');
  await press(page, 'Start with a new business');
  await press(page, /^Nonprofit/);
  await press(page, /^Something else/);
  await press(page, 'Close');
  await press(page, 'Harbor Coffee');
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
});

test('a registered business with two owners gets to the review', async ({ page }) => {
  await signIn(page, aPerson('owner', 'onboarding'), 'Harbor Coffee');
  await press(page, '[DEV] New business flow');
  await press(page, /^Registered business/);
  await press(page, /^I own 25% or more/);
  await fillInAll(page, person);
  await press(page, 'Next');
  await fillInAll(page, { 'Registered business name': 'Harbor Tea', EIN: '900700002', ...address });
  await press(page, 'Next');
  await fillInAll(page, { URL: 'harbortea.example' });
  await press(page, /^Category/);
  await press(page, 'Subcategory');
  await press(page, 'Next');

  await press(page, 'Add an owner');
  // Later keys win over the spread ones: the first name becomes Mia while the last name stays
  // Reed, hence "Mia Reed" below.
  await fillInAll(page, { ...person, 'First name': 'Mia', Equity: '30' });
  // The end of the form can be reached without enlarging the sheet.
  await press(page, 'Next');
  await expect(page.getByText('Mia Reed')).toBeVisible();
  await press(page, 'Next');
  // Only asks that the button is in the document, since it may not be visible yet.
  await expect(page.getByRole('button', { name: 'Submit' })).toBeAttached();

  // The form keeps its inputs when the user goes back.
  await press(page, 'Back');
  await expect(page.getByText('Mia Reed')).toBeVisible();
  // From the list of owners, the first step leads to the page with the URL and category, the
  // second to the one with the business's name.
  await press(page, 'Back');
  await press(page, 'Back');
  await expect(page.getByLabel('Registered business name')).toHaveValue('Harbor Tea');
});
