import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { useLinking } from '#components/links';
import { useActiveShop } from '#core/business';
import { useResultNavigation } from '#core/navigation';
import { CardKind, CardStatus } from '#core/schema';
import { adminCardPage } from './adminCardPage';

interface PressedCard {
  id: string;
  kind: CardKind;
  status: CardStatus;
}

/** What a press on a card does: one that isn't active yet is activated first. */
export function useCardPressNavigation() {
  const navigation = useNavigation();
  const { navigateWithResult } = useResultNavigation();
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();

  return useCallback(
    ({ id: cardId, kind, status }: PressedCard) => {
      async function activate() {
        const answer = await navigateWithResult('ActivateCardSheet', { cardId });
        if (answer?.action !== 'activate') return;
        if (kind === CardKind.Physical) navigation.navigate('ActivateCard', { cardId });
        else if (activeShop) openURL(adminCardPage(activeShop.shopDomain, cardId, 'activate'));
      }
      // Not returned: the row would take no press until the sheet has been closed.
      if (status === CardStatus.Inactive) void activate();
      else navigation.navigate('Card', { cardId });
    },
    [navigation, navigateWithResult, openURL, activeShop],
  );
}
