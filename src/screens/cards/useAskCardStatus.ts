import { useCallback } from 'react';
import type { GetActivateCardQuery } from '#api';
import { GetActivateCardDocument } from '#api/banking/cards';
import { useFetchLatest } from '#components/screen-data';
import type { CardStatus } from '#core/schema';

const statusOf = ({ business }: GetActivateCardQuery) =>
  business?.userCardHolder?.bankingCard?.status;

/**
 * Loads a card's status after a change whose answer got lost, since the change may have succeeded.
 * Returns undefined if that fails, too. Screens that show the card are updated.
 */
export function useAskCardStatus(cardId: string) {
  const ask = useFetchLatest(GetActivateCardDocument, statusOf);
  return useCallback(
    (): Promise<CardStatus | undefined> => ask({ cardId }).catch(() => undefined),
    [ask, cardId],
  );
}
