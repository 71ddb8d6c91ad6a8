// What texts, dates and amounts cost: node scripts/bench/texts.mjs
import { loadLibrary, measure } from './library.mjs';

const { I18n } = await loadLibrary('@ledgora/i18n');
const table = {
  Cards: {
    endingIn: 'Card ending in {digits}',
    count: { one: '{count} card', other: '{count} cards' },
  },
};
const i18n = new I18n([table], { locale: 'en-US', currency: 'usd' });
const day = { month: 'short', day: 'numeric', timeZone: 'UTC' };
const now = Date.now();

await measure('translate with a placeholder', () =>
  i18n.translate('Cards.endingIn', { digits: '0042' }),
);
await measure('translate with a count', (i) => i18n.translate('Cards.count', { count: i }));
await measure('formatDate in UTC', (i) => i18n.formatDate(now + i, day));
await measure("formatDate in the phone's zone", (i) => i18n.formatDate(now + i, { month: 'long' }));
