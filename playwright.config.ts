import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.mjs';

const port = Number(process.env.PORT ?? 4410);

const browser = findChromium();
if (browser) process.env.CHROMIUM = browser;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // Half of the cores, Playwright's own choice, leaves some without work.
  workers: '75%',
  forbidOnly: !!process.env.CI,
  // A machine that is busy with other things gets another chance; the report calls it flaky.
  retries: 1,
  // Each step has a limit of its own. This one is for all steps of a test together, on a machine with much else to do.
  timeout: 300_000,
  expect: { timeout: 30_000, toPass: { timeout: 90_000 } },
  reporter: [
    ['list'],
    ['json', { outputFile: process.env.RESULTS ?? 'dist/results/browser.json' }],
  ],
  use: {
    actionTimeout: 60_000,
    navigationTimeout: 60_000,
    baseURL: `http://ledgora.localhost:${port}`,
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    // Tests are quicker without motion; those of motion ask for it.
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: {
      // Windows starts no such script; there the tests only take a little longer.
      executablePath: browser && process.platform !== 'win32' ? 'scripts/chromium.sh' : browser,
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
  webServer: {
    command: 'node --import tsx packages/local-service/src/main.ts',
    env: { PORT: String(port) },
    port, // not `url`: Node does not resolve *.localhost
    reuseExistingServer: false,
  },
});
