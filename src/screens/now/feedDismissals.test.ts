import { deviceSimulator, keyStore } from '@ledgora/platform';
import {
  clearAllNowFeedDismissals,
  loadNowFeedDismissals,
  persistNowFeedDismissal,
} from './feedDismissals';

const day = 24 * 60 * 60 * 1000;
const start = Date.parse('2026-04-20T12:00:00Z');
const idsOf = async (businessId: string, now = start) =>
  Object.keys(await loadNowFeedDismissals(businessId, now));

beforeEach(async () => {
  deviceSimulator.reset();
  await keyStore.multiRemove(await keyStore.getAllKeys());
});

test('each business keeps its own dismissals until they expire', async () => {
  await Promise.all([
    persistNowFeedDismissal('coffee', 'one', 15 * day, start),
    persistNowFeedDismissal('coffee', 'two', 15 * day, start + day),
    persistNowFeedDismissal('prints', 'three', 15 * day, start),
  ]);
  expect(await idsOf('coffee')).toEqual(['one', 'two']);
  expect(await idsOf('prints')).toEqual(['three']);
  expect(await idsOf('coffee', start + 15 * day - 1)).toEqual(['one', 'two']);
  expect(await idsOf('coffee', start + 15 * day)).toEqual(['two']);
  expect(await idsOf('coffee', start + 16 * day)).toEqual([]);
  expect(await keyStore.getAllKeys()).toEqual([]);
});

test('a logout deletes all dismissals', async () => {
  await persistNowFeedDismissal('coffee', 'one', day, start);
  await clearAllNowFeedDismissals();
  expect(await idsOf('coffee')).toEqual([]);
});
