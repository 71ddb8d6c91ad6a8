import { mkdirSync, writeFileSync } from 'node:fs';
import { expect, type Page, test } from '@playwright/test';

const folder = 'dist/pictures';

/** Takes the pictures that the app asks for, as a phone would. Returns their sizes by name. */
async function takePictures(page: Page) {
  const taken: Record<string, number> = {};
  const failed: Record<string, string> = {};
  mkdirSync(folder, { recursive: true });
  const finished = new Promise<void>((resolve) => {
    const answers: Record<string, (...values: never[]) => unknown> = {
      log() {},
      getTestConfiguration: () => ({}),
      capture: async (clip: { x: number; y: number; width: number; height: number }) => {
        const style = '[data-testid="probato-status"] { visibility: hidden }';
        return (await page.screenshot({ clip, style })).toString('base64');
      },
      screenshotCaptured(picture: string, _suite: string, name: string) {
        const bytes = Buffer.from(picture, 'base64');
        writeFileSync(`${folder}/${name}.png`, bytes);
        taken[name] = bytes.length;
      },
      failedToRenderTest(message: string, _suite: string, name: string) {
        failed[name] = message;
      },
      screenshotTestsFinished: resolve,
    };
    page.exposeFunction('probato', (method: string, ...values: never[]) =>
      answers[method]?.(...values),
    );
  });
  await page.setViewportSize({ width: 412, height: 6000 });
  await page.goto('/gallery');
  await finished;
  return { taken, failed };
}

test('the whole gallery can be photographed, section by section', async ({ page }) => {
  test.slow();
  const { taken, failed } = await takePictures(page);
  expect(failed).toEqual({});
  expect(Object.keys(taken)).toEqual(expect.arrayContaining(['Buttons', 'Pickers']));
  // An empty picture is only a few hundred bytes large.
  expect(Math.min(...Object.values(taken))).toBeGreaterThan(4000);
});
