import { useI18n } from '@ledgora/i18n';
import { CardStatus } from '#core/schema';
import { type CardFacts, kindKey, TRANSLATION_KEY } from './cardModel';
import { walletCardStrings } from './strings';
import { useBadgeState } from './useBadgeState';

/** The label of a card in a list for screen readers: which card it is, and its state. */
export function useCardLabel(card: CardFacts, deactivated = false): string {
  const [i18n] = useI18n(walletCardStrings);
  const state = useBadgeState(card, deactivated);
  const kindLabel = i18n.translate(kindKey(card));
  const name =
    card.last4 && card.status !== CardStatus.Inactive
      ? i18n.translate('cardInfo', { kindLabel, last4: card.last4 })
      : kindLabel;
  return state ? `${name}, ${i18n.translate(TRANSLATION_KEY[state])}` : name;
}
