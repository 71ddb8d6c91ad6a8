import type { BankingCard, CardHolder } from '../api.generated';
import type { BankBusiness, Card } from '../BankBusiness';
import { DAY_MS, dayOf, momentOf } from '../calendar';
import { addressOf } from '../documents';
import { dollars } from '../money';
import { toAccount } from './accounts';
import { toAddress } from './toAddress';

const DAYS_OF_WARNING = 95;

/** What was paid with the card today, or drawn as cash. */
function spentToday({ ledger }: BankBusiness, card: Card, category: string) {
  const today = dayOf(new Date());
  return ledger.entries
    .filter(({ details }) => details?.kind === 'card' && details.cardId === card.id)
    .filter((entry) => entry.category === category && !entry.ended && dayOf(entry.date) === today)
    .reduce((sum, { cents }) => sum - cents, 0);
}

export const expiresSoon = ({ expires, status }: Card) =>
  status === 'active' && expires.getTime() - Date.now() < DAYS_OF_WARNING * DAY_MS;

export function toCard(business: BankBusiness, card: Card): BankingCard {
  const { cards, ledger } = business;
  const account = ledger.account(card.accountId);
  const replaced = cards.find(({ id }) => id === card.replacementForId);
  const replacement = cards.find(({ replacementForId }) => replacementForId === card.id);
  const left = (limit: number, category: string) =>
    dollars(Math.max(limit - spentToday(business, card, category), 0));
  const canPay = card.status === 'active';

  return {
    __typename: 'BankingCard',
    id: card.id,
    kind: card.kind,
    status: card.status,
    last4: card.last4,
    brand: 'Visa',
    cardHolderName: card.heldBy ?? business.holder.name,
    cardHolder: () => toCardHolder(business),
    account: () => account && toAccount(business, account),
    cancellationReason: card.cancellationReason,
    createdAt: momentOf(card.createdAt),
    expMonth: card.expires.getUTCMonth() + 1,
    expYear: card.expires.getUTCFullYear(),
    expiresSoon: expiresSoon(card),
    wasReplaced: !!replacement,
    wasEverActive: card.wasEverActive,
    replacementFor: () => replaced && toCard(business, replaced),
    replacedBy: () => replacement && toCard(business, replacement),
    deliveryDetails: card.delivery && {
      status: card.delivery.status,
      expectedArrivalDate: dayOf(card.delivery.expected),
      carrier: card.delivery.carrier,
      trackingUrl: card.delivery.carrier && addressOf(business, `tracking/${card.id}`),
      deliveryAddress: toAddress(card.delivery.address),
    },
    wallets: (['apple_pay', 'google_pay'] as const).map((walletType) => ({
      walletType,
      eligible: canPay,
      ineligibleReason: null,
      primaryAccountIdentifier: `V-${card.id}`,
    })),
    dailySpendingLimit: dollars(card.dailyCents),
    remainingDailySpending: () => left(card.dailyCents, 'CARD_PURCHASE'),
    dailyAtmWithdrawalLimit: card.kind === 'physical' ? dollars(card.dailyCashCents) : null,
    remainingDailyAtmWithdrawal: () =>
      card.kind === 'physical' ? left(card.dailyCashCents, 'ATM_WITHDRAWAL') : null,
  };
}

export function toCardHolder(business: BankBusiness): CardHolder {
  const { address, holder, shippingAddress } = business;
  const cards = business.cards.filter(({ heldBy }) => !heldBy);
  return {
    ...holder,
    billingAddress: toAddress(address),
    latestShippingAddress: shippingAddress && toAddress(shippingAddress),
    bankingCards: () => cards.map((card) => toCard(business, card)),
    bankingCard({ id }) {
      const card = cards.find((known) => known.id === id);
      return card ? toCard(business, card) : null;
    },
  };
}
