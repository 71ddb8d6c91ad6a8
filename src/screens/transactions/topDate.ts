import type { ListHandle } from '@ledgora/design-kit';
import type { TransactionListItem } from './listItems';
import { toUTCDateKey } from './transactionModel';

/**
 * The day of the first row that is entirely below the header. Undefined at the very top; "unknown"
 * until such a row has been measured.
 */
export function topDateKey(
  items: readonly TransactionListItem[],
  list: Pick<
    ListHandle,
    'getScrollOffset' | 'getFirstItemOffset' | 'getFirstVisibleIndex' | 'getLayout'
  >,
  topInset: number,
): string | undefined {
  const offset = list.getScrollOffset();
  if (offset <= 0) return undefined;
  const shift = list.getFirstItemOffset() - offset;
  for (let i = Math.max(0, list.getFirstVisibleIndex()); i < items.length; i++) {
    const item = items[i];
    const layout = list.getLayout(i);
    if (item?.type === 'transaction' && layout && layout.y + shift >= topInset)
      return toUTCDateKey(item.transaction.date);
  }
  return 'unknown';
}
