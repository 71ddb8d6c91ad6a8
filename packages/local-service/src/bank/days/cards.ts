import type { BankBusiness, Card } from '../BankBusiness';
import { daysFromNow } from '../calendar';
import type { DeclinedPayment, Tell } from '.';

const onTheirWay = ({ cards }: BankBusiness, status: 'pending' | 'shipped') =>
  cards.flatMap((card) =>
    card.status === 'inactive' && card.delivery?.status === status ? card.delivery : [],
  );

export function shipCards(business: BankBusiness) {
  const deliveries = onTheirWay(business, 'pending');
  for (const delivery of deliveries)
    Object.assign(delivery, { status: 'shipped', carrier: 'usps', expected: daysFromNow(4) });
  return deliveries.length;
}

export function deliverCards(business: BankBusiness) {
  const deliveries = onTheirWay(business, 'shipped');
  for (const delivery of deliveries)
    Object.assign(delivery, { status: 'delivered', expected: new Date() });
  return deliveries.length;
}

/** The customer pays with a card that has reached its limit for today. */
const decline =
  (type: DeclinedPayment, isUsable: (card: Card) => boolean, body: (last4: string) => string) =>
  ({ cards }: BankBusiness, tell: Tell) => {
    const card = cards.find((card) => card.status === 'active' && !card.heldBy && isUsable(card));
    if (!card) return 0;
    tell(type, { title: 'Daily limit reached', body: body(card.last4) }, { cardId: card.id });
    return 1;
  };

export const declinePurchase = decline(
  'card_purchase_declined_spending_limit',
  () => true,
  (last4) => `A purchase with card ·· ${last4} was declined.`,
);
export const declineCashWithdrawal = decline(
  'card_atm_withdrawal_declined_spending_limit',
  ({ kind }) => kind === 'physical',
  (last4) => `A cash withdrawal with card ·· ${last4} was declined.`,
);
