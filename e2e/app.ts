import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Locator, type Page, test } from '@playwright/test';

declare const deviceSimulator: DeviceSimulator;

/** Each run of a test has people of its own, so that none changes what another one sees. */
export function aPerson(sample: 'owner' | 'solo' | 'guest' | 'busy' | 'rare', name: string) {
  const { repeatEachIndex, retry } = test.info();
  return `${sample}+${name}-${repeatEachIndex}-${retry}@harbor.example`;
}

/** The phone's browser, with the page on which people sign in. */
export const browserOf = (page: Page) => page.frameLocator('iframe[title="Sign in"]');

export async function fillIn(page: Page, email: string) {
  const browser = browserOf(page);
  await browser.getByLabel('Email').fill(email);
  await browser.getByLabel('Password').fill('ledgora');
  await browser.getByRole('button', { name: 'Sign in' }).click();
}

/**
 * Signs in on the first screen, chooses a business if asked to, and waits for the tabs. Opens the app first, unless
 * the test has done so.
 */
export async function signIn(page: Page, email: string, business?: string) {
  if (page.url() === 'about:blank') await page.goto('/');
  await page.getByRole('button', { name: 'Log in with Vendrix' }).click();
  await fillIn(page, email);
  if (business) await page.getByRole('button', { name: business }).click();
  await expect(page.getByRole('tab', { name: 'Now' })).toBeVisible();
}

/** Sets a person's controls in the local service, such as which requests fail. */
export const control = (page: Page, person: string, changes: object) =>
  page.evaluate(
    (body) => fetch('/__dev/control', { method: 'PUT', body }).then((answer) => answer.ok),
    JSON.stringify({ person, ...changes }),
  );

/** Triggers an event at a person's bank that takes days at a real one, such as "deliverCards". */
export const triggerEvent = (page: Page, person: string, event: string) =>
  page.evaluate(
    (body) => fetch('/__dev/happen', { method: 'POST', body }).then((answer) => answer.ok),
    JSON.stringify({ person, event }),
  );

/** Holds the next request to this address. The returned function lets it go on. */
export async function hold(page: Page, address: string | RegExp) {
  let letThrough = () => {};
  const isHeld = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route(
    address,
    async (route) => {
      await isHeld;
      await route.continue().catch(() => {});
    },
    { times: 1 },
  );
  return letThrough;
}

/**
 * In pages that load from now on, timers of these lengths wait until the test calls the returned function. So the
 * test doesn't depend on how busy the machine is.
 */
export async function holdTimers(page: Page, ...lengths: number[]) {
  await page.addInitScript((lengths) => {
    const { setTimeout: start, clearTimeout: cancel } = window;
    const held = new Map<number | undefined, () => void>();
    const setTimeout = (run: (...given: unknown[]) => void, ms = 0, ...given: unknown[]) => {
      const isHeld = lengths.includes(ms);
      const timer = start(run, isHeld ? 2 ** 31 - 1 : ms, ...given);
      if (isHeld) held.set(timer, () => run(...given));
      return timer;
    };
    const clearTimeout = (timer?: number) => {
      held.delete(timer);
      cancel(timer);
    };
    const endTimers = () => {
      lengths.length = 0;
      for (const [timer, run] of held) {
        clearTimeout(timer);
        run();
      }
    };
    Object.assign(window, { setTimeout, clearTimeout, endTimers });
  }, lengths);
  return () => page.evaluate(() => (window as unknown as { endTimers(): void }).endTimers());
}

/** Waits until a toast was shown and has gone. The test must have installed the page's clock. */
export async function waitForToast(page: Page, toast: Locator) {
  await expect(toast).toBeVisible();
  await page.clock.fastForward(5000);
  await expect(toast).toBeHidden();
}

/** Types a PIN, or the last digits of a card, on the app's own keypad. */
export async function enter(page: Page, digits: string) {
  for (const digit of digits) await page.getByLabel(digit, { exact: true }).tap();
  await page.getByRole('button', { name: 'Continue' }).tap();
}

/** Fills in the address to which a card is sent. */
export async function fillInAddress(page: Page) {
  // The first field takes the focus only now, even from a field that is being filled in.
  await expect(page.getByRole('textbox', { name: 'Address' })).toBeFocused();
  for (const [field, text] of [
    ['Address', '12 Long Wharf'],
    ['City', 'Portland'],
    ['State', 'Maine'],
    ['ZIP code', '04101'],
  ] as const)
    await page.getByRole('textbox', { name: field }).fill(text);
  await page.getByRole('button', { name: 'Save' }).tap();
}

export const setNetwork = (page: Page, network: 'on' | 'slow' | 'off') =>
  page.evaluate((value) => deviceSimulator.network.set(value), network);

/** Finds numbers that are cut off: half an amount would be read as another amount. */
export const truncatedNumbers = (page: Page) =>
  page
    .locator('#root [dir=auto]')
    .evaluateAll((texts) =>
      texts
        .filter(
          (text) =>
            /\d/.test(text.textContent) &&
            getComputedStyle(text).textOverflow === 'ellipsis' &&
            (text.scrollWidth > text.clientWidth || text.scrollHeight > 1.5 * text.clientHeight),
        )
        .map((text) => text.textContent),
    );

/** Simulates a small phone with the largest text size. */
export async function enlarge(page: Page) {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
}

/** Restarts the app without a network connection. */
export async function startWithoutNetwork(page: Page) {
  await setNetwork(page, 'off');
  await page.evaluate(() => deviceSimulator.keep());
  await page.reload();
}
