import type { DeviceSimulator } from '@ledgora/platform';
import { expect, type Locator, type Page, test } from '@playwright/test';
import type { Pages } from '../src/app/simulator/pages.web';
import { holdTimers } from './app';

declare const deviceSimulator: DeviceSimulator;
declare const pages: Pages;

// These tests also cover animations.
test.use({ contextOptions: { reducedMotion: 'no-preference' } });

const section = (page: Page, title: string) => page.goto(`/gallery?section=${title}`);

test("the system's menu is used by keyboard, and its submenu too", async ({ page }) => {
  await section(page, 'Menus');
  const cell = page.getByRole('button', { name: 'Repeat' });
  await cell.focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('menuitemradio', { name: 'Once' })).toBeFocused();
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('menuitemradio', { name: 'On the first day' })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.getByText('On the last day of the month')).toBeVisible();
  await expect(cell).toHaveAccessibleName('Repeat, On the last day of the month');
});

test('a panel that is opened again while it closes stays', async ({ page }) => {
  await section(page, 'Menus');
  const chevron = page.getByRole('button', { name: 'More exports, high' });
  await chevron.click();
  await expect(page.getByText('Export as PDF')).toBeVisible();
  await page.keyboard.press('Escape');
  // Not a click: the closing menu still covers the button for a mouse.
  await chevron.dispatchEvent('click');
  await page.waitForTimeout(400);
  await expect(page.getByText('Export as PDF')).toBeVisible();
});

test('a tray that is pulled while it closes still closes', async ({ page }) => {
  await section(page, 'Overlays');
  await page.getByRole('button', { name: 'Open tray' }).click();
  const title = page.getByText('From account');
  await title.hover();
  const { x = 0, y = 0 } = (await title.boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(x + 10, y + 40, { steps: 5 });
  await page.keyboard.press('Escape');
  await page.mouse.move(x + 10, y + 70, { steps: 5 });
  await page.mouse.up();
  await expect(title).toBeHidden();
});

test('a menu stays on the screen, wherever its button is', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 320 });
  await section(page, 'Menus');
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
  for (const place of ['high', 'at the edge']) {
    await page.getByRole('button', { name: `More exports, ${place}` }).click();
    for (const item of ['Export as PDF', 'Delete'])
      await expect(page.getByTestId(`dropdown-item-${item}`)).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
  }
});

test('tabs are one control for the keyboard', async ({ page }) => {
  await section(page, 'Options');
  const tabs = page.getByRole('slider', { name: 'Square' });
  await tabs.focus();
  await page.keyboard.press('ArrowRight');
  await expect(tabs).toHaveAttribute('aria-valuetext', 'Selected: Paid');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('slider', { name: 'Rounded' })).toBeFocused();
});

test('an item of two sections is listed in both', async ({ page }) => {
  await section(page, 'Pickers');
  await page.evaluate(() => {
    const maine = { value: 'ME', label: 'Maine' };
    const sections = [
      { title: 'Last chosen', items: [maine] },
      { title: 'All', items: [maine, { value: 'VT', label: 'Vermont' }] },
    ];
    pages.open('DropdownPickerModal', { sections, onChangeSelected() {} });
  });
  const rows = page.getByRole('radio', { name: 'Maine' });
  const places = async () => {
    const boxes = await Promise.all((await rows.all()).map((row) => row.boundingBox()));
    return new Set(boxes.map((box) => box?.y)).size;
  };
  await expect.poll(places).toBe(2);
});

test('a colour can be typed and the last ones reached above the keyboard', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await section(page, 'Pickers');
  await page.getByRole('button', { name: 'Select color' }).click();
  const field = page.getByRole('textbox', { name: 'Hex color' });
  await field.click();
  await page.evaluate(() => deviceSimulator.keyboardHeight.set(300));
  const bottomOf = async (element: Locator) => {
    const box = await element.boundingBox();
    return box && box.y + box.height;
  };
  await expect.poll(() => bottomOf(field)).toBeLessThan(740 - 300);
  await page.getByRole('button', { name: '#FFFFFF' }).hover();
  await page.mouse.wheel(0, 2000);
  await expect
    .poll(() => bottomOf(page.getByRole('button', { name: '#DDEED6' })))
    .toBeLessThanOrEqual(740 - 300);
});

test('rows are brought into another order by a finger and by arrow keys', async ({ page }) => {
  await section(page, 'Lists');
  const handles = page.getByRole('slider', { name: /^Move/ });
  const order = () =>
    handles.evaluateAll((all) => all.map((one) => one.ariaLabel?.match(/\w+$/)?.[0]).join(' '));
  const last = page.getByRole('slider', { name: 'Move Rent and insurance' });
  await last.scrollIntoViewIfNeeded();
  const box = await last.boundingBox();
  const [x, y] = [(box?.x ?? 0) + 24, (box?.y ?? 0) + 20];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Just over the middle of the row above.
  await page.mouse.move(x, y - 45, { steps: 5 });
  await page.mouse.up();
  await expect.poll(order).toBe('account taxes insurance Payroll');

  // An incoming call cancels the touch, and the row moves back.
  const payroll = page.getByRole('slider', { name: 'Move Payroll' });
  await payroll.hover();
  await page.mouse.down();
  await page.mouse.move(x, y - 90, { steps: 5 });
  await expect(payroll).toHaveCSS('opacity', '0');
  await payroll.locator('svg').dispatchEvent('pointercancel', { pointerId: 1, bubbles: true });
  await expect(payroll).toHaveCSS('opacity', '1');
  expect(await order()).toBe('account taxes insurance Payroll');
  await page.mouse.up();

  await last.focus();
  await page.keyboard.press('ArrowUp');
  await expect(last).toHaveAttribute('aria-valuetext', '2 of 4');
  // An arrow key moves the row without dropping it.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await expect.poll(order).toBe('account taxes Payroll insurance');
});

test('a long page renders its parts while the user scrolls, down to its end', async ({ page }) => {
  await section(page, 'Scrolling');
  const first = page.getByText('Page 1', { exact: true });
  await first.hover();
  await expect(page.getByText(/^Page \d+$/)).toHaveCount(10);
  const end = page.getByText('Page 60', { exact: true });
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(end).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [50] });
});

test('the arrow of a button with a menu leaves its name to see', async ({ page }) => {
  await section(page, 'Menus');
  const name = page.getByText('PDF', { exact: true });
  const arrow = page.getByRole('button', { name: 'More exports, at the edge' });
  // The page may still slide in between two measurements.
  const gap = async () => {
    const [text, sign] = [await name.boundingBox(), await arrow.boundingBox()];
    return (sign?.x ?? 0) - (text?.x ?? 0) - (text?.width ?? 0);
  };
  await expect.poll(gap).toBeGreaterThan(0);
});

test('one of many is searched on a screen of its own', async ({ page }) => {
  await section(page, 'Pickers');
  await page.getByRole('button', { name: 'State' }).click();
  await expect(page.getByRole('radio', { name: 'Maine' })).toBeChecked();
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('new y');
  await page.getByRole('radio', { name: 'New York' }).click();
  await expect(page.getByRole('button', { name: 'State New York' })).toBeVisible();
});

test('a search is cleared by the first press, and cancelled by keyboard too', async ({ page }) => {
  await section(page, 'Pickers');
  const search = page.getByRole('searchbox', { name: 'Search' });
  await search.click();
  await page.keyboard.type('rent');
  const clear = await page.getByRole('button', { name: 'Clear' }).last().boundingBox();
  await page.mouse.click((clear?.x ?? 0) + 12, (clear?.y ?? 0) + 12);
  await expect(search).toHaveValue('');
  await page.keyboard.type('wages');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  const cancel = page.getByRole('button', { name: 'Cancel' });
  await expect(cancel).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(cancel).toBeHidden();
  await expect(search).toHaveValue('wages');
  await page.keyboard.press('Tab');
  await expect(search).toBeFocused();
});

test('what is typed in large type can be touched and read', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await section(page, 'Pickers');
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
  const tip = page.getByRole('textbox', { name: 'Tip' });
  await tip.click();
  await page.keyboard.type('15');
  await expect(tip).toHaveValue('15');
  const search = page.getByRole('searchbox', { name: 'Search' });
  await search.click();
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible();
  expect((await search.boundingBox())?.width).toBeGreaterThan(100);
});

test('a date is chosen by keyboard, within its limits', async ({ page }) => {
  await section(page, 'Pickers');
  await page.getByRole('button', { name: 'Mar 4, 2026' }).last().click();
  const day = (name: string) => page.getByRole('button', { name, exact: true });
  await expect(day('Wednesday, March 4, 2026')).toBeFocused();
  for (let week = 0; week < 4; week++) await page.keyboard.press('ArrowDown');
  // Dates from April on can't be chosen.
  await page.keyboard.press('ArrowDown');
  await expect(day('Tuesday, March 31, 2026')).toBeFocused();
  await page.keyboard.press('Enter');
  await day('Done').click();
  await expect(page.getByRole('button', { name: 'Mar 31, 2026' }).first()).toBeVisible();

  await page.evaluate(() => deviceSimulator.locales.set(['de-DE']));
  await page.getByRole('button', { name: /^31/ }).first().click();
  await expect(day('Abbrechen')).toBeVisible();
});

test('a toast turns into the next one', async ({ page }) => {
  await section(page, 'Toasts of the kit');
  await page.getByRole('button', { name: 'Loading' }).click();
  const toast = (name: string) => page.getByRole('button', { name, exact: true });
  await expect(toast('Sending')).toBeVisible();
  await toast('It succeeded').click();
  await expect(toast('Sent')).toBeVisible();
  await expect(toast('Sending')).toBeHidden();
});

test('a toast with an action is also closed by keyboard', async ({ page }) => {
  // After this time the toast disappears by itself.
  await holdTimers(page, 5000);
  await section(page, 'Toasts of the kit');
  await page.getByRole('button', { name: 'With an action' }).click();
  const toast = page.getByRole('button', { name: 'Card locked' });
  await expect(toast).toBeInViewport();
  await toast.focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Undo' })).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(toast).toBeHidden();
});

test('an avatar that gets another person shows their initials', async ({ page }) => {
  await section(page, 'Avatars');
  await expect(page.getByText('NH', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Next person' }).click();
  // The initials are as wide as the previous ones, so that the page's layout doesn't change.
  const initials = page.getByText('HN', { exact: true });
  await expect(initials).toBeVisible();
  await expect(initials.locator('..')).toHaveCSS('opacity', '1');
});

test('in large text a message keeps its words whole beside its action', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 800 });
  await section(page, 'Notices');
  await page.evaluate(() => deviceSimulator.fontScale.set(2));
  const title = page.getByText('Statement saved');
  await expect.poll(async () => (await title.boundingBox())?.width).toBeGreaterThan(180);
});

test.describe('with reduced motion', () => {
  test.use({ contextOptions: { reducedMotion: 'reduce' } });

  /** The opacity of an element together with its ancestors, from 0 to 1. */
  const opacity = (element: Locator) =>
    element.evaluate((shown) => {
      let seen = 1;
      for (let node: Element | null = shown; node; node = node.parentElement)
        seen *= Number(getComputedStyle(node).opacity);
      return seen;
    });

  test('a toast fades in', async ({ page }) => {
    await page.clock.install();
    await section(page, 'Frames');
    const button = page.getByRole('button', { name: 'Success' });
    await button.waitFor();
    // From here on the test controls the time.
    await page.clock.pauseAt(Date.now() + 60_000);
    await button.click();
    const toast = page.getByRole('status').first();
    await page.clock.runFor(100);
    const halfWay = await opacity(toast);
    expect(halfWay).toBeGreaterThan(0);
    expect(halfWay).toBeLessThan(1);
    await page.clock.runFor(1000);
    expect(await opacity(toast)).toBe(1);
  });

  test('a loading icon keeps moving', async ({ page }) => {
    await section(page, 'Toasts of the kit');
    await page.getByRole('button', { name: 'Loading' }).click();
    const toast = page.getByRole('button', { name: 'Sending', exact: true });
    const icon = toast.locator('..').locator('svg').first();
    // First the toast fades in, then its icon.
    await expect.poll(() => opacity(toast)).toBe(1);
    await page.waitForTimeout(500);
    const before = await opacity(icon);
    await expect.poll(() => opacity(icon)).not.toBe(before);
  });
});
