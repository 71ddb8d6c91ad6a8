import { coerceThrowableToError, Observability } from '@ledgora/observability';
import { useCallback, useMemo } from 'react';
import { useAdminApolloClient } from '../admin/context';
import { useBankingApolloClient } from '../banking/context';
import { useOptionalBankingBusinessApolloClient } from '../bankingBusiness/context';
import { useOptionalBankingDrovanneProxyApolloClient } from '../bankingDrovanneProxy/context';
import { useBankingPublicApolloClient } from '../bankingPublic/context';

/** Clears all cached answers, as a logout or a change of business requires. */
export const useClearAllApolloStores = () => useForAllStores('clearStore');

/** Clears all cached answers, and refetches what the screens show. */
export const useResetAllApolloStores = () => useForAllStores('resetStore');

function useForAllStores(operation: 'clearStore' | 'resetStore') {
  const admin = useAdminApolloClient();
  const banking = useBankingApolloClient();
  const bankingPublic = useBankingPublicApolloClient();
  const lending = useOptionalBankingDrovanneProxyApolloClient();
  const business = useOptionalBankingBusinessApolloClient();
  const clients = useMemo(
    () =>
      [...new Set([admin, banking, bankingPublic, lending, business])].filter(
        (client) => client !== null,
      ),
    [admin, banking, bankingPublic, lending, business],
  );

  return useCallback(
    async ({ tags }: { tags: string[] }) => {
      const results = await Promise.allSettled(clients.map(async (client) => client[operation]()));
      for (const result of results)
        if (result.status === 'rejected')
          Observability.logger.error({
            tags,
            message: `Exception during Apollo ${operation}`,
            error: coerceThrowableToError(result.reason),
          });
    },
    [clients, operation],
  );
}
