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
 * Loads the balances again when a transaction is no longer what this phone knew of it, from its row or
 * from the last look at it: money may have come or gone with that.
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

/** A row knows of no dispute: whoever sees one for the first time may have missed its end. */
function summaryOf({ amount, status, metadata }: TransactionV3Fragment | Row) {
  const dispute = metadata && 'dispute' in metadata ? metadata.dispute?.status : undefined;
  return [amount.amount, status, dispute].join();
}
