import { useCallback } from 'react';
import { useBankingApolloClient } from '#api';
import { GetActivateCardDocument } from '#api/banking/cards';
import { useHasLeftEverything } from '#core/navigation';
import type { CardStatus } from '#core/schema';

/**
 * Asks the bank how a card stands, after a change whose answer got lost: it may have happened all the
 * same. Nothing when that can't be told either. What shows the card takes over the answer.
 */
export function useAskCardStatus(cardId: string) {
  const client = useBankingApolloClient();
  const hasLeft = useHasLeftEverything();
  return useCallback(async (): Promise<CardStatus | undefined> => {
    if (hasLeft()) return undefined;
    try {
      const { data } = await client.query({
        query: GetActivateCardDocument,
        variables: { cardId },
        fetchPolicy: 'network-only',
      });
      return data?.business?.userCardHolder?.bankingCard?.status;
    } catch {
      return undefined;
    }
  }, [client, cardId, hasLeft]);
}
