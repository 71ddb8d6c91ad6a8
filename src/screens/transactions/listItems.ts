import { type Transaction, toUTCDateKey, utcDateKeyToDate } from './transactionModel';

export type TransactionListItem =
  | { type: 'header'; id: string; date: Date; rawDate?: string }
  | { type: 'transaction'; id: string; transaction: Transaction };

interface Known {
  dayKey: string;
  item: TransactionListItem;
}
/** A list grows page by page: each transaction is looked at once, not with every page again. */
const known = new WeakMap<Transaction, Known>();

function look(transaction: Transaction): Known {
  const former = known.get(transaction);
  if (former) return former;
  const item = { type: 'transaction', id: transaction.id, transaction } as const;
  const found = { dayKey: toUTCDateKey(transaction.date), item };
  known.set(transaction, found);
  return found;
}

export const toListItem = (transaction: Transaction) => look(transaction).item;

/** Each day with its transactions, the newest day first. */
export function groupTransactionsIntoListItems(
  transactions: readonly Transaction[],
): TransactionListItem[] {
  const days = new Map<string, Transaction[]>();
  for (const transaction of transactions) {
    const key = look(transaction).dayKey;
    const day = days.get(key);
    if (day) day.push(transaction);
    else days.set(key, [transaction]);
  }
  return [...days]
    .sort(([a], [b]) => b.localeCompare(a))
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
