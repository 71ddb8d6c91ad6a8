import { Observability } from '@ledgora/observability';
import { useEffect } from 'react';
import { useRefetchTransactionQueries } from '#api';
import { useGetCardsListQuery } from '#api/banking/cards';
import { canOrderPhysicalCard, getVisibleCards } from '#components/card-rows';
import { useScreenData } from '#components/screen-data';

/** Loads the user's visible cards, and the details for ordering a physical one. */
export function useCardsListScreenData() {
  const query = useGetCardsListQuery({ fetchPolicy: 'cache-and-network', errorPolicy: 'all' });
  const refetch = useRefetchTransactionQueries();
  const state = useScreenData(query, ({ business }) => business?.userCardHolder && business, {
    refetch,
  });

  const partialError = query.data?.business ? query.error : undefined;
  useEffect(() => {
    if (partialError)
      Observability.logger.warn({
        tags: ['CardsList'],
        message: 'GetCardsList returned partial errors; rendering with available data',
        error: partialError,
      });
  }, [partialError]);

  if (state.status !== 'ready') return { state };
  const { cardsDisabled, bankAccounts, userCardHolder: cardHolder } = state.data;
  const cards = getVisibleCards(cardHolder?.bankingCards);
  if (cards.length === 0) {
    // The empty list is from the cache, and the bank may know of a new card.
    if (query.loading) return { state: { status: 'loading' as const } };
    const error = new Error('No cards found');
    const { refresh: retry, isRefreshing: isRetrying } = state;
    return { state: { status: 'failed' as const, error, retry, isRetrying } };
  }
  const account = bankAccounts.find(({ primary }) => primary);
  const canOrder = canOrderPhysicalCard({
    cardsDisabled,
    account,
    cardHolder,
    visibleCards: cards,
  });
  return {
    state: { ...state, data: { cards, cardsDisabled } },
    physicalCardOrderDetails:
      canOrder && account && cardHolder
        ? { bankAccountId: account.id, cardHolder, onUpdate: () => void state.refresh() }
        : undefined,
  };
}
