import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { OrderedCardFragment } from '#api';
import { GetOrderedCardsDocument } from '#api/banking/cards';
import { useAskAnew } from '#components/screen-data';
import { deliveryProgress } from '#components/wallet-card';
import { CardKind, CardStatus } from '#core/schema';
import type { Payment } from '#core/submission';

/** No phone's clock is further from the bank's. */
const DAY_MS = 86_400_000;

/** Finds the card that an order has brought on its way although nobody heard of it. */
export function useOrderedCard(bankAccountId: string) {
  const askForCards = useAskAnew(
    GetOrderedCardsDocument,
    ({ business }) => business?.userCardHolder?.bankingCards,
    // The lists show more of each card than this.
    { isApart: true },
  );
  const [openedAt] = useState(Date.now);
  /** The ids of the cards that were on their way before this order. */
  const before = useRef<readonly string[]>(undefined);

  async function loadTravelling() {
    const cards = await askForCards();
    return cards.filter(
      (card) =>
        card.kind === CardKind.Physical &&
        card.status === CardStatus.Inactive &&
        card.account?.id === bankAccountId &&
        // Replacements are ordered on the web.
        !card.replacementFor &&
        deliveryProgress(card.deliveryDetails) === 'onTheWay',
    );
  }

  const lookAround = useEffectEvent(() =>
    loadTravelling().then(
      (cards) => {
        before.current ??= cards.map(({ id }) => id);
      },
      () => {},
    ),
  );
  useEffect(() => void lookAround(), []);

  return {
    /** At the press. A list that comes later may show the new card already. */
    beginOrder() {
      before.current ??= [];
    },
    async findOrdered({ startedAt }: Payment): Promise<OrderedCardFragment | undefined> {
      const cards = await loadTravelling();
      return cards.find(
        ({ id, createdAt }) =>
          Date.parse(createdAt) > startedAt - DAY_MS &&
          // What this sheet saw when it opened may have come from an earlier one, which began the order.
          (startedAt < openedAt || !before.current?.includes(id)),
      );
    },
  };
}
