/*
 * Lets a person's controls read and change the bank's records through named switches.
 * `bankChoices` lists the values, `switches` knows how each one is read from and written to a
 * single business, and `tieToBooks` turns them into properties covering all the person's
 * businesses. The controls store no value of their own, so changes made elsewhere show at the next
 * read.
 */
import type { Person } from '../people';
import type { FeatureCode, RiskRestrictionStatus } from './api.generated';
import type { Bank } from './Bank';
import type { BankBusiness, Credit, IdentityCheck } from './BankBusiness';
import { newId } from './ids';

const features = ['enabled', 'disabled'] as const;

/** What can be switched in the bank's own records, with the usual value first. */
export const bankChoices = {
  verification: ['none', 'active', 'pending', 'remediated'],
  cardsDisabled: [false, true],
  credit: ['usual', 'none', 'proposal', 'pending', 'active', 'closed', 'ineligible'],
  creditIdentityCheck: [
    'usual',
    'none',
    'unknown',
    'unknownWithReference',
    'pending',
    'failed',
    'passed',
    'passedAndUnknown',
  ],
  ACH_PULL_TRANSACTION: features,
  ACH_SAME_DAY_OUTBOUND: features,
  CHECK_DEPOSITS: features,
  US_CASH_VOUCHER: features,
  WIRE_TRANSFER: features,
} as const;

/**
 * Derived from `bankChoices`, so a name added there has to get an entry in `switches` before the
 * code compiles.
 */
type Choices = { [Name in keyof typeof bankChoices]: (typeof bankChoices)[Name][number] };

interface Switch<Value> {
  read(business: BankBusiness): Value;
  write(business: BankBusiness, value: Value): void;
}

const restrictions: Record<Choices['verification'], RiskRestrictionStatus | null> = {
  none: null,
  active: 'ACTIVE',
  pending: 'PENDING_REMEDIATION',
  remediated: 'REMEDIATED',
};

const reference = 'inq_local_1';
/**
 * "usual" is left out because it depends on the business and is taken from its `usualCredit`.
 */
const identityChecks: Record<Exclude<Choices['creditIdentityCheck'], 'usual'>, IdentityCheck[]> = {
  none: [],
  unknown: [{ status: 'unknown' }],
  unknownWithReference: [{ status: 'unknown', reference }],
  pending: [{ status: 'pending', reference }],
  failed: [{ status: 'failed', reference }],
  passed: [{ status: 'passed' }],
  passedAndUnknown: [{ status: 'passed' }, { status: 'unknown', reference }],
};

/**
 * Finds the name of a stored value. Comparing as JSON lets a cloned list match its original, but
 * the order of properties counts. A value that matches no entry gives `undefined`, and callers
 * choose the fallback.
 */
const keyOf = <Key extends string>(table: Record<Key, unknown>, wanted: unknown) =>
  (Object.keys(table) as Key[]).find(
    (key) => JSON.stringify(table[key]) === JSON.stringify(wanted),
  );

/**
 * The books hold the features that are withheld, so the meaning is turned round: "disabled" adds
 * the code and "enabled" removes it.
 */
const feature = (code: FeatureCode): Switch<'enabled' | 'disabled'> => ({
  read: ({ withheld }) => (withheld.has(code) ? 'disabled' : 'enabled'),
  write: ({ withheld }, value) =>
    void (value === 'disabled' ? withheld.add(code) : withheld.delete(code)),
});

/**
 * Stands in when a status is chosen for a business without credit. The limit is 20,000.00.
 */
const newCredit = (status: Credit['status']): Credit => ({
  id: `gid://vendrix/ToravelAccount/${newId()}`,
  status,
  limitCents: 20_000_00,
  price: { rate: '0.0140', monthlyRate: '0.0140', remittanceRate: '0.12' },
  acceptedAt: null,
  draws: [],
  identityChecks: [{ status: 'passed' }],
});

const switches: { [Name in keyof Choices]: Switch<Choices[Name]> } = {
  verification: {
    read: ({ restriction }) => keyOf(restrictions, restriction) ?? 'none',
    write: (business, value) => {
      business.restriction = restrictions[value];
    },
  },
  cardsDisabled: {
    read: ({ cardsDisabled }) => cardsDisabled,
    write: (business, value) => {
      business.cardsDisabled = value;
    },
  },
  credit: {
    // Reports the actual status, so after choosing "usual" the control shows whatever status the
    // usual credit has.
    read: ({ credit }) => credit?.status ?? 'none',
    write(business, value) {
      // The clone keeps later changes, such as new identity checks, out of `usualCredit`, which
      // has to stay intact to be restored again.
      if (value === 'usual') business.credit = structuredClone(business.usualCredit);
      else if (value === 'none') business.credit = null;
      else {
        // An existing credit keeps its limit, price and checks when the status changes. Going from
        // "active" to "proposal" drops the draws for good: switching back gives a new acceptance
        // date and an empty list.
        const credit = business.credit ?? newCredit(value);
        // An offer hasn't been accepted yet, and has no draws.
        const [acceptedAt, draws] =
          value === 'proposal' ? [null, []] : [credit.acceptedAt ?? new Date(), credit.draws];
        business.credit = { ...credit, status: value, acceptedAt, draws };
      }
    },
  },
  creditIdentityCheck: {
    // "usual" also stands for no credit at all and for checks that match none of the listed sets.
    read: ({ credit }) => keyOf(identityChecks, credit?.identityChecks) ?? 'usual',
    write({ credit, usualCredit }, value) {
      const checks = value === 'usual' ? usualCredit?.identityChecks : identityChecks[value];
      // Without credit there is nothing to set, so the choice has no effect. Cloning keeps
      // businesses from sharing, and changing, the lists in the table.
      if (credit) credit.identityChecks = structuredClone(checks ?? identityChecks.passed);
    },
  },
  ACH_PULL_TRANSACTION: feature('ACH_PULL_TRANSACTION'),
  ACH_SAME_DAY_OUTBOUND: feature('ACH_SAME_DAY_OUTBOUND'),
  CHECK_DEPOSITS: feature('CHECK_DEPOSITS'),
  US_CASH_VOUCHER: feature('US_CASH_VOUCHER'),
  WIRE_TRANSFER: feature('WIRE_TRANSFER'),
};

/**
 * Connects some of a person's controls to the books of their businesses: reading a control shows
 * what the books say, and setting it changes them.
 */
export function tieToBooks<Controls extends object>(
  controls: Controls,
  bank: Bank,
  person: Person,
) {
  for (const name of Object.keys(switches) as (keyof Choices)[]) {
    // The cast is needed because each switch has its own value type. Both functions are called
    // detached from their object, so a switch mustn't use `this`.
    const { read, write } = switches[name] as Switch<unknown>;
    Object.defineProperty(controls, name, {
      enumerable: true,
      get() {
        // Businesses are looked up at each read. If they disagree, or there are none, the first
        // choice is shown: one with wires enabled and one without reads as "enabled".
        const values = new Set(bank.businessesOf(person).map(read));
        return values.size === 1 ? [...values][0] : bankChoices[name][0];
      },
      set(value) {
        // Writes to every business of the person, which also ends any difference between them.
        for (const business of bank.businessesOf(person)) write(business, value);
      },
    });
  }
  return controls;
}
