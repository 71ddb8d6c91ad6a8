import { type Transaction, toUTCDateKey, utcDateKeyToDate } from './transactionModel';

export type TransactionListItem =
  | { type: 'header'; id: string; date: Date; rawDate?: string }
  | { type: 'transaction'; id: string; transaction: Transaction };

interface CachedItem {
  dayKey: string;
  item: TransactionListItem;
}
/**
 * As the list grows page by page, each transaction is processed only once, not again with every
 * page.
 */
const cache = new WeakMap<Transaction, CachedItem>();

function getCached(transaction: Transaction): CachedItem {
  const cached = cache.get(transaction);
  if (cached) return cached;
  const item = { type: 'transaction', id: transaction.id, transaction } as const;
  const found = { dayKey: toUTCDateKey(transaction.date), item };
  cache.set(transaction, found);
  return found;
}

export const toListItem = (transaction: Transaction) => getCached(transaction).item;

/** Groups transactions by day, the newest day first. */
export function groupTransactionsIntoListItems(
  transactions: readonly Transaction[],
): TransactionListItem[] {
  const days = new Map<string, Transaction[]>();
  for (const transaction of transactions) {
    const key = getCached(transaction).dayKey;
    const day = days.get(key);
    if (day) day.push(transaction);
    else days.set(key, [transaction]);
  }
  // Not by `localeCompare`, which is slow in the phone's engine.
  return [...days]
    .sort(([a], [b]) => (a < b ? 1 : -1))
    .flatMap(([key, day]) => [
      {
        type: 'header' as const,
        id: `header-${key}`,
        date: utcDateKeyToDate(key),
        rawDate: day[0]?.date,
      },
      ...day.map(toListItem),
    ]);
}
