import { randomInt } from 'node:crypto';
import type { AddressInput, CardCancellationReason, CardKind } from './api.generated';
import type { BankBusiness, Card } from './BankBusiness';
import { daysFromNow } from './calendar';
import { newId } from './ids';
import { workdaysFrom } from './workdays';

/** A new card: a virtual one pays at once, a physical one has to arrive first. */
export function issueCard(
  { cards }: BankBusiness,
  accountId: string,
  kind: CardKind,
  address: AddressInput,
  replaced?: Card,
): Card {
  const isPhysical = kind === 'physical';
  const card: Card = {
    id: newId(),
    kind,
    accountId,
    last4: String(randomInt(1000, 10_000)),
    status: isPhysical ? 'inactive' : 'active',
    createdAt: new Date(),
    expires: daysFromNow(4 * 365),
    wasEverActive: !isPhysical,
    delivery: isPhysical
      ? { status: 'pending', carrier: 'usps', expected: workdaysFrom(new Date(), 8), address }
      : undefined,
    replacementForId: replaced?.id,
    heldBy: replaced?.heldBy,
    dailyCents: replaced?.dailyCents ?? 5_000_00,
    dailyCashCents: replaced?.dailyCashCents ?? 500_00,
  };
  cards.unshift(card);
  return card;
}

/** Ends a card at once and gives its holder another of its kind. */
export function replaceCard(
  business: BankBusiness,
  card: Card,
  reason: CardCancellationReason,
): Card {
  card.status = 'canceled';
  card.cancellationReason = reason;
  const address = business.shippingAddress ?? business.address;
  return issueCard(business, card.accountId, card.kind, address, card);
}

/** Its holder has it and may pay with it. A card that it replaces ends now. */
export function activateCard({ cards }: BankBusiness, card: Card) {
  card.status = 'active';
  card.wasEverActive = true;
  if (card.delivery) card.delivery.status = 'delivered';
  const replaced = cards.find(({ id }) => id === card.replacementForId);
  if (replaced?.status === 'active') replaced.status = 'canceled';
}
