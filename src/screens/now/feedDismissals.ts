import { createEvent, createLock } from '@ledgora/platform';
import { getItem, removeItem, saveItem } from '#core/storage';

const KEY = 'NOW_FEED_DISMISSALS';

interface DismissalRecord {
  dismissedAt: number;
  retentionMs: number;
}
export type DismissalRecords = Record<string, DismissalRecord>;
/** The records of each business, by its id. */
type DismissalIndex = Record<string, DismissalRecords>;

const activeAt = (records: DismissalRecords, now: number): DismissalRecords =>
  Object.fromEntries(
    Object.entries(records).filter(([, record]) => record.dismissedAt + record.retentionMs > now),
  );

/** Removes expired records, and businesses without any. */
function compact(index: DismissalIndex, now: number): DismissalIndex {
  const compacted = Object.entries(index).map(
    ([businessId, records]) => [businessId, activeAt(records, now)] as const,
  );
  return Object.fromEntries(compacted.filter(([, records]) => Object.keys(records).length > 0));
}
const countRecords = (index: DismissalIndex) =>
  Object.values(index).reduce((sum, records) => sum + Object.keys(records).length, 0);

/** Each update builds on what the previous one has stored. */
const enqueue = createLock();

const write = (index: DismissalIndex) =>
  Object.keys(index).length > 0 ? saveItem(KEY, index) : removeItem(KEY);

export const addNowFeedDismissalRecord = (
  records: DismissalRecords,
  id: string,
  retentionMs: number,
  dismissedAt: number,
): DismissalRecords => ({ ...activeAt(records, dismissedAt), [id]: { dismissedAt, retentionMs } });

export const loadNowFeedDismissals = (businessId: string, now = Date.now()) =>
  enqueue(async () => {
    const stored = (await getItem<DismissalIndex>(KEY)) ?? {};
    const index = compact(stored, now);
    if (countRecords(index) < countRecords(stored)) await write(index).catch(() => {});
    return index[businessId] ?? {};
  });

export const persistNowFeedDismissal = (
  businessId: string,
  id: string,
  retentionMs: number,
  dismissedAt = Date.now(),
) =>
  enqueue(async () => {
    const index = compact((await getItem<DismissalIndex>(KEY)) ?? {}, dismissedAt);
    const records = index[businessId] ?? {};
    await write({
      ...index,
      [businessId]: addNowFeedDismissalRecord(records, id, retentionMs, dismissedAt),
    });
  });

const cleared = createEvent<void>();
export const subscribeToNowFeedDismissalClears = cleared.subscribe;

export const clearAllNowFeedDismissals = () =>
  enqueue(async () => {
    await removeItem(KEY);
    cleared.emit();
  });
