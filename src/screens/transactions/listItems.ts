import { type Transaction, toUTCDateKey, utcDateKeyToDate } from './transactionModel';

export type TransactionListItem =
  | { type: 'header'; id: string; date: Date; rawDate?: string }
  | { type: 'transaction'; id: string; transaction: Transaction };

export const toListItem = (transaction: Transaction): TransactionListItem => ({
  type: 'transaction',
  id: transaction.id,
  transaction,
});

/** Each day with its transactions, the newest day first. */
export function groupTransactionsIntoListItems(
  transactions: readonly Transaction[],
): TransactionListItem[] {
  const days = new Map<string, Transaction[]>();
  for (const transaction of transactions) {
    const key = toUTCDateKey(transaction.date);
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
