import type { DeviceSimulator } from '@ledgora/platform';
import { expect, test } from '@playwright/test';
import { serveBench } from './bench/serve';

declare const deviceSimulator: DeviceSimulator;

test('texts, dates and amounts follow the phone into another language and time zone', async ({
  page,
}) => {
  await serveBench(page, 'texts');
  await page.goto('/');
  const travel = (locale: string, timeZone: string) =>
    page.evaluate(
      ([locale, timeZone]) => {
        deviceSimulator.locales.set([locale as string]);
        deviceSimulator.timeZone.set(timeZone as string);
      },
      [locale, timeZone],
    );
  for (const [locale, timeZone, text] of [
    ['en-US', 'America/New_York', 'On March 4, we will withdraw $1,234.50 from your account.'],
    ['de-DE', 'Europe/Berlin', 'Am 5. März buchen wir 1.234,50 $ von Ihrem Konto ab.'],
    ['ja-JP', 'Asia/Tokyo', '3月5日に$1,234.50を口座から引き落とします。'],
    ['th-TH', 'America/New_York', 'เราจะหักเงิน $1,234.50 จากบัญชีของคุณในวันที่ 4 มีนาคม'],
  ] as const) {
    await travel(locale, timeZone);
    await expect(page.getByText(text)).toBeVisible();
  }
});
