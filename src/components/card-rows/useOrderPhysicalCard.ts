import { useCallback } from 'react';
import { useResultNavigation } from '#core/navigation';
import type { Address } from '#core/schema';

interface Order {
  /** The account that the card will spend from. */
  bankAccountId: string;
  cardHolder?: { id: string; name?: string | null; latestShippingAddress?: Address | null } | null;
  /** Reloads the queries that the new card changes. */
  onUpdate(): void;
}

/** Lets the card holder order a physical card. */
export function useOrderPhysicalCard({ bankAccountId, cardHolder, onUpdate }: Order) {
  const { navigateWithResult } = useResultNavigation();
  return useCallback(() => {
    if (!cardHolder) return;
    const { id, name, latestShippingAddress } = cardHolder;
    // The promise isn't returned, or the button would show a spinner until the order is closed.
    void navigateWithResult('OrderCard', {
      cardHolderId: id,
      cardHolderName: name ?? '',
      bankAccountId,
      ...(latestShippingAddress && { shippingAddress: latestShippingAddress }),
    }).then((answer) => {
      if (answer?.action === 'update') onUpdate();
    });
  }, [bankAccountId, cardHolder, onUpdate, navigateWithResult]);
}
