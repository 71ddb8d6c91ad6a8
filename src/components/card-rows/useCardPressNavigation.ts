import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { useResultNavigation } from '#core/navigation';
import { CardKind, CardStatus } from '#core/schema';
import { useAdminCardPage } from './useAdminCardPage';

interface PressedCard {
  id: string;
  kind: CardKind;
  status: CardStatus;
}

/** What a press on a card does: one that isn't active yet is activated first. */
export function useCardPressNavigation() {
  const navigation = useNavigation();
  const { navigateWithResult } = useResultNavigation();
  const openAdminPage = useAdminCardPage();

  return useCallback(
    ({ id: cardId, kind, status }: PressedCard) => {
      async function activate() {
        const answer = await navigateWithResult('ActivateCardSheet', { cardId });
        if (answer?.action !== 'activate') return;
        if (kind === CardKind.Physical) navigation.navigate('ActivateCard', { cardId });
        else openAdminPage(cardId, 'activate');
      }
      // The promise isn't returned, or the row would ignore presses until the sheet is closed.
      if (status === CardStatus.Inactive) void activate();
      else navigation.navigate('Card', { cardId });
    },
    [navigation, navigateWithResult, openAdminPage],
  );
}
