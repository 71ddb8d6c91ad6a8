import { SHOP_SUFFIX } from '../../people';
import type { BankBusiness, Card } from '../BankBusiness';
import { daysFromNow } from '../calendar';
import type { Ledger, Sort } from '../Ledger';

type Facts = Pick<
  BankBusiness,
  'publicUuid' | 'id' | 'name' | 'storeId' | 'connections' | 'holder' | 'address' | 'ledger'
>;

/** A sample business, with these facts and defaults for the rest. */
export const createBusiness = (facts: Facts & Partial<BankBusiness>): BankBusiness => ({
  apyRate: '0.0345',
  cards: [],
  recipients: [],
  externalAccounts: [],
  limits: [],
  credit: null,
  usualCredit: structuredClone(facts.credit ?? null),
  withheld: new Set(),
  restriction: null,
  cardsDisabled: false,
  betaFlags: [],
  notifications: new Map([
    ['card_purchase_declined_spending_limit', true],
    ['check_deposit_action_required', true],
  ]),
  shippingAddress: null,
  firstSignIn: null,
  done: new Map(),
  linking: new Map(),
  ...facts,
});

/** The store in which a business sells. */
export const shop = (name: string, handle: string) => [
  { type: 'shop', name, domain: `${handle}.${SHOP_SUFFIX}` },
];

export const mara = { id: '5108', name: 'Mara Lindqvist', phone: '+1 207 555 0142' };

export const createCard = (
  card: Pick<Card, 'id' | 'accountId' | 'last4'> & Partial<Card>,
): Card => ({
  kind: 'physical',
  status: 'active',
  createdAt: daysFromNow(-400),
  expires: daysFromNow(900),
  wasEverActive: card.status !== 'inactive',
  dailyCents: 5_000_00,
  dailyCashCents: 500_00,
  ...card,
  // Copied, since copies of a person share the sample, but not the state of a delivery.
  delivery: card.delivery && { ...card.delivery },
});

/** Writes lines into a business's books: when, on which account, how much, and what it was. */
export const writerOf =
  (ledger: Ledger) => (date: Date, accountId: string, cents: number, title: string, sort: Sort) =>
    ledger.record({ ...sort, date, accountId, cents, title });

/** Sets the opening balances so that the accounts now hold the given sums. */
export function endWith(ledger: Ledger, balances: Record<string, number>) {
  for (const [id, cents] of Object.entries(balances)) {
    const account = ledger.account(id);
    if (account) account.openingCents += cents - ledger.balance([id]);
  }
}
