import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { OrderedCardFragment } from '#api';
import { GetOrderedCardsDocument } from '#api/banking/cards';
import { useFetchLatest } from '#components/screen-data';
import { deliveryProgress } from '#components/wallet-card';
import { CardKind, CardStatus } from '#core/schema';
import type { Payment } from '#core/submission';

/** An upper limit for the difference between the phone's clock and the bank's. */
const DAY_MS = 86_400_000;

/** Finds the card of an order whose answer got lost. */
export function useOrderedCard(bankAccountId: string) {
  const askForCards = useFetchLatest(
    GetOrderedCardsDocument,
    ({ business }) => business?.userCardHolder?.bankingCards,
    // Kept out of the cache: the lists there need more fields of each card.
    { skipsCache: true },
  );
  const [openedAt] = useState(Date.now);
  /** The ids of the cards that were being delivered before this order. */
  const before = useRef<readonly string[]>(undefined);
  /** The list that was loaded last. */
  const latest = useRef<Awaited<ReturnType<typeof askForCards>>>([]);

  async function loadTravelling() {
    const cards = await askForCards();
    latest.current = cards;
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

  /** Whether the card was cancelled and no other one replaces it. */
  const isCancelled = (id: string): boolean =>
    latest.current.some((card) => card.id === id && card.status === CardStatus.Canceled) &&
    !latest.current.some((card) => card.replacementFor?.id === id && !isCancelled(card.id));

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
    /** Called on the press. A list that is loaded from now on may contain the new card. */
    beginOrder() {
      before.current ??= [];
    },
    isCancelled,
    async findOrdered({ startedAt }: Payment): Promise<OrderedCardFragment | undefined> {
      const cards = await loadTravelling();
      return cards.find(
        ({ id, createdAt }) =>
          Date.parse(createdAt) > startedAt - DAY_MS &&
          // If an earlier sheet began the order, its card may have been there when this sheet
          // opened.
          (startedAt < openedAt || !before.current?.includes(id)),
      );
    },
  };
}
