import { useCallback } from 'react';
import { useBankingApolloClient } from '#api';
import { GetAccountSelectSheetDocument } from '#api/banking/accounts';
import { GetSelectRecipientSheetDocument } from '#api/banking/recipients';
import { usePreload } from '#components/preload';
import type { MoveMoneyAction } from '#components/transfers';

const fromCache = { fetchPolicy: 'cache-first', errorPolicy: 'all' } as const;

/** Lets the sheets on which people choose accounts and recipients open with their content. */
export function usePreloadAccountSelect(action?: MoveMoneyAction) {
  const client = useBankingApolloClient();
  usePreload(
    useCallback(
      () => client.query({ query: GetAccountSelectSheetDocument, ...fromCache }),
      [client],
    ),
  );
  usePreload(
    useCallback(
      () => client.query({ query: GetSelectRecipientSheetDocument, ...fromCache }),
      [client],
    ),
    { skip: action !== 'send' },
  );
}
