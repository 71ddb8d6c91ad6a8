import { expect, test } from '@playwright/test';
import { businessOf } from '../src/testing/businessOf';
import { Phone } from './phone/Phone';

let phone: Phone;
test.beforeEach(async () => {
  phone = new Phone('owner@harbor.example');
  phone.start();
  await phone.press('Log in with Vendrix');
  await phone.press('Harbor Coffee');
  await phone.see(/^Your balance is \$\d\d,\d{3}\.\d\d$/);
});
test.afterEach(() => phone.close());

test('a transfer between two accounts arrives once', async () => {
  const { ledger } = businessOf(phone.service);
  const payroll = () => ledger.balance(['7242039']);
  const before = payroll();
  await phone.press('Move money');
  await phone.press('Transfer');
  await phone.press('To, Select destination');
  await phone.press(/^Payroll, /);
  await phone.see(/^To, Payroll, /);
  await phone.press('2');
  await phone.press('5');
  await phone.see('$25');
  await phone.press('Review');
  await phone.press('Send');
  await phone.see('Transfer initiated');
  expect(payroll() - before).toBe(25_00);
});

test('the fingerprint lets the user in again until they log out', async () => {
  phone.start();
  await phone.press('Log in with Vendrix');
  await phone.see(/^Your balance is/);
  expect(phone.asked).toEqual(['fingerprint']);

  await phone.press('Settings');
  await phone.press('Log out');
  await phone.see(/^Log out of/);
  await phone.press('Log out');
  await expect.poll(() => [...phone.stored.items.keys()]).toEqual(['INSTALL_ID']);
  phone.start();
  await phone.press('Log in with Vendrix');
  await phone.see('Select profile');
  expect(phone.asked).toContain('password');
});

test('pages and sheets open and close', async () => {
  /** Presses a button, looks at the page that it opens and at those beyond, and goes back. */
  async function visit(button: string | RegExp, title: string, beyond = async () => {}) {
    await phone.press(button);
    await phone.see(title);
    await beyond();
    await phone.back();
    await phone.see(button);
  }
  await visit('Harbor Coffee', 'Switch profile');
  await visit('Move money', 'Transfer');
  await visit('Settings', 'Transfer limit', async () => {
    await visit('Transfer limit', 'Daily limit');
    await visit('Linked accounts', 'Casco Savings');
    await visit('Notifications', 'Spending limit reached');
    await visit('Info', 'Terms of Service');
    await visit('Recipients', 'Add recipient', () =>
      visit('Dana Whitfield, Rent', 'Recipient details'),
    );
  });
  await phone.press('Timeline');
  await visit('Search', 'Close search');
  await visit(/^Northeast Espresso Repair, /, 'Outbound transfer');
  await phone.press('Wallet');
  await visit(/^Main, /, 'Routing number, ·· 0020');
  await visit('Show all cards', 'Cards', () =>
    visit('Open physical card, Physical ·· 4417', 'Details'),
  );
  await phone.press('Move money');
  await phone.press('Add');
  await phone.press('Check');
  await phone.see('Get your check ready');
  await phone.pullDown();
  await phone.see('Show all cards');
});
