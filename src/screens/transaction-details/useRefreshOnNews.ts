import { useEffect, useRef, useState } from 'react';
import {
  type TransactionV3ListItemFragment,
  useBankingApolloClient,
  useRefetchTransactionQueries,
} from '#api';
import { TransactionV3ListItemFragmentDoc } from '#api/banking/transactions';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

type Row = TransactionV3ListItemFragment;

/**
 * Refreshes the balances when a transaction has changed since its row or its details were last
 * loaded: the change may have moved money.
 */
export function useRefreshOnNews(id: string, transaction?: TransactionV3Fragment) {
  const { cache } = useBankingApolloClient();
  const refresh = useRefetchTransactionQueries();
  const [atFirst] = useState(
    () =>
      transaction ??
      cache.readFragment<Row>({
        id: cache.identify({ __typename: 'TransactionV3', id }),
        fragment: TransactionV3ListItemFragmentDoc,
      }),
  );
  const known = useRef(atFirst);

  useEffect(() => {
    if (!transaction) return;
    if (known.current && summaryOf(known.current) !== summaryOf(transaction))
      refresh().catch(() => {});
    known.current = transaction;
  }, [transaction, refresh]);
}

/**
 * Rows have no dispute status. A dispute that is new to this phone therefore counts as a change, as
 * it may already have been decided.
 */
function summaryOf({ amount, status, metadata }: TransactionV3Fragment | Row) {
  const dispute = metadata && 'dispute' in metadata ? metadata.dispute?.status : undefined;
  return [amount.amount, status, dispute].join();
}
