import { isUnreplacedFraudCanceledPhysicalCard } from '#components/accounts';
import type { CardFacts } from '#components/wallet-card';
import { CardKind, CardStatus } from '#core/schema';

interface ListedCard extends CardFacts {
  id: string;
  wasEverActive?: boolean;
  replacementFor?: { id: string } | null;
}

/**
 * The cards to show, in the order of the bank: cancelled and replaced ones are left out. There are
 * none while the list is missing.
 */
export function getVisibleCards<Card extends ListedCard>(cards?: readonly Card[] | null): Card[] {
  const current = (cards ?? []).filter(
    (card) => card.status !== CardStatus.Canceled || isUnreplacedFraudCanceledPhysicalCard(card),
  );
  const replaced = new Set(
    current.flatMap(({ wasEverActive, replacementFor }) =>
      wasEverActive && replacementFor ? [replacementFor.id] : [],
    ),
  );
  return current.filter(({ id, status }) => status !== CardStatus.Expired || !replaced.has(id));
}

interface OrderFacts {
  cardsDisabled?: boolean | null;
  /** The account that the card would spend from. */
  account?: { id: string; cardCreationEligibility?: { eligible: boolean } | null } | null;
  cardHolder?: object | null;
  visibleCards: readonly ListedCard[];
}

/** Whether the bank would send a physical card for this account: only when there is none yet. */
export const canOrderPhysicalCard = ({
  cardsDisabled,
  account,
  cardHolder,
  visibleCards,
}: OrderFacts): boolean =>
  !cardsDisabled &&
  !!account?.cardCreationEligibility?.eligible &&
  !!cardHolder &&
  !visibleCards.some(
    (card) =>
      card.kind === CardKind.Physical &&
      // An account that the bank can't read may be this one.
      (!card.account || [card.account.id, card.account.successor?.id].includes(account.id)),
  );
