import { Observability } from '@ledgora/observability';
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useGetViewerCardIdsQuery } from '#api/banking/cards';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/**
 * Returns a function that replaces the sheet by the card; undefined if the purchase was made with a
 * colleague's card.
 */
export function useReplacementCardLink({ metadata }: TransactionV3Fragment) {
  const navigation = useNavigation();
  const { data, error } = useGetViewerCardIdsQuery();
  useEffect(() => {
    if (error)
      Observability.logger.warn({
        tags: ['TransactionDetails'],
        message: 'Failed to fetch viewer card ids; replacement card link will be suppressed',
        metadata: { error },
      });
  }, [error]);

  const cardId = metadata?.__typename === 'CardTransactionMetadata' && metadata.card?.id;
  const ownCards = data?.business?.userCardHolder?.bankingCards ?? [];
  if (!ownCards.some(({ id }) => id === cardId)) return undefined;
  return (id: string) => {
    navigation.goBack();
    navigation.navigate('Card', { cardId: id });
  };
}
