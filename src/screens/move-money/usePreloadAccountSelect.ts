import { useCallback } from 'react';
import { useBankingApolloClient } from '#api';
import { GetAccountSelectSheetDocument } from '#api/banking/accounts';
import { GetSelectRecipientSheetDocument } from '#api/banking/recipients';
import { usePreload } from '#components/preload';
import type { MoveMoneyAction } from '#components/transfers';

const fromCache = { fetchPolicy: 'cache-first', errorPolicy: 'all' } as const;

/**
 * Preloads the sheets on which the user selects accounts and recipients, so that they open with
 * content.
 */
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
