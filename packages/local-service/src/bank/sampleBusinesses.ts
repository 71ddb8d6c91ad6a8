/*
 * Builds the sample businesses together with their books. The ledgers are created with their
 * accounts first, two of them are filled with entries, and then each is placed in a business that
 * adds its changeable state. A call creates new ledgers and businesses, so what is changed in one
 * set doesn't show in the next.
 */
import { type Account, Ledger } from './ledger';
import { fillWithCoffee, fillWithDesign } from './sampleEntries';

/**
 * Either text can be missing: the marketplaces below have no domain and one shop has no name, so
 * code that shows a connection needs a fallback for both.
 */
export interface CommerceConnection {
  type: string;
  name: string | null;
  domain: string | null;
}

export interface BankBusiness {
  /** Names the business in addresses. */
  readonly publicUuid: string;
  /** The bank's own number for it. */
  readonly id: string;
  readonly name: string;
  /** The store that owns it. */
  readonly storeId: number;
  readonly connections: CommerceConnection[];
  readonly ledger: Ledger;
  /**
   * A yearly rate as a decimal fraction in text: "0.0345" is 3.45 %.
   */
  readonly apyRate: string;
  /** Sample people who can open it. */
  readonly people: readonly string[];
  /** When somebody first signed in with the phone. */
  firstSignIn: string | null;
  /**
   * Whether to push each type of notification; a type that isn't in the map has no stored choice.
   */
  readonly notifications: Map<string, boolean>;
}

/**
 * Amounts are whole cents, grouped so that the last two digits stand apart: `6_250_00` is
 * 6,250.00. `more` is spread last and can override the other facts.
 */
const account = (
  id: string,
  nickname: string | null,
  lastDigits: string | null,
  openingCents: number,
  more: Partial<Account> = {},
): Account => ({ id, nickname, lastDigits, openingCents, ...more });

/**
 * Adds the state that changes while the service runs. The map is created here so that no two
 * businesses share one.
 */
const business = (facts: Omit<BankBusiness, 'firstSignIn' | 'notifications'>): BankBusiness => ({
  ...facts,
  firstSignIn: null,
  notifications: new Map([['card_purchase_declined_spending_limit', true]]),
});

export function sampleBusinesses(): BankBusiness[] {
  // The sample entries refer to these ids, so the two must change together. Account 4 has been
  // replaced by account 1; it opens with 90.00, which a later fee of 90.00 brings to zero.
  const coffee = new Ledger([
    account('1', null, '4821', 38_400_00, { primary: true }),
    account('2', 'Payroll', '0917', 6_250_00),
    account('3', 'Sales tax', '3306', 1_180_00, { salesTax: true }),
    account('4', 'Old main', '7740', 90_00, { successorId: '1' }),
    account('5', 'Equipment', null, 0),
  ]);
  fillWithCoffee(coffee);
  const design = new Ledger([account('21', null, '5518', 5_120_40, { primary: true })]);
  fillWithDesign(design);
  const roastery = new Ledger([account('11', null, '2209', 0, { primary: true })]);

  // The first three businesses belong to the same person, which gives a case of one sign-in with
  // several businesses; the last has a different owner.
  return [
    business({
      publicUuid: '6f2d1c94-8b07-4e35-a1d6-3c90be57f412',
      id: '5101',
      name: 'Harbor Coffee',
      storeId: 101,
      connections: [
        { type: 'shop', name: 'Harbor Coffee', domain: 'harbor-coffee.shops.ledgora.localhost' },
      ],
      ledger: coffee,
      apyRate: '0.0345',
      people: ['owner@harbor.example'],
    }),
    business({
      publicUuid: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
      id: '5102',
      name: 'Harbor Roastery',
      storeId: 102,
      connections: [
        { type: 'marketplace', name: 'Pier Market', domain: null },
        { type: 'shop', name: null, domain: 'harbor-roastery.shops.ledgora.localhost' },
      ],
      ledger: roastery,
      apyRate: '0.0210',
      people: ['owner@harbor.example'],
    }),
    business({
      publicUuid: '91e7b240-5dc3-4f1a-8a96-e5207c4d1b68',
      id: '5103',
      name: 'Lindqvist Consulting',
      storeId: 0,
      connections: [{ type: 'marketplace', name: 'Pier Market', domain: null }],
      ledger: new Ledger([]),
      apyRate: '0',
      people: ['owner@harbor.example'],
    }),
    business({
      publicUuid: 'ae54f9d1-7c26-4b80-b3e2-6810d5c9a7f3',
      id: '5201',
      name: 'Okafor Studio',
      storeId: 201,
      connections: [
        { type: 'shop', name: 'Okafor Studio', domain: 'okafor-studio.shops.ledgora.localhost' },
      ],
      ledger: design,
      apyRate: '0.0345',
      people: ['solo@harbor.example'],
    }),
  ];
}
