import { useCallback } from 'react';
import type { GetActivateCardQuery } from '#api';
import { GetActivateCardDocument } from '#api/banking/cards';
import { useAskAnew } from '#components/screen-data';
import type { CardStatus } from '#core/schema';

const statusOf = ({ business }: GetActivateCardQuery) =>
  business?.userCardHolder?.bankingCard?.status;

/**
 * Asks the bank how a card stands, after a change whose answer got lost: it may have happened all the
 * same. Nothing when that can't be told either. What shows the card takes over the answer.
 */
export function useAskCardStatus(cardId: string) {
  const ask = useAskAnew(GetActivateCardDocument, statusOf);
  return useCallback(
    (): Promise<CardStatus | undefined> => ask({ cardId }).catch(() => undefined),
    [ask, cardId],
  );
}
