import type {
  CardDisputeStatus,
  CheckDepositErrorCode,
  CheckDepositFailureReason,
  CheckDepositStatus,
  RewardCategory,
  TransactionCategory,
  TransactionDirection,
  TransactionLabel,
  TransactionRelation,
  TransactionStatus,
  TransferMethod,
  TransferType,
} from './api.generated';
import { DAY_MS, dayOf } from './calendar';
import { settlingOf } from './workdays';

export interface Account {
  readonly id: string;
  nickname: string | null;
  primary?: boolean;
  salesTax?: boolean;
  /** The whole number; an account that was opened a moment ago has none yet. */
  number: string | null;
  /** Whether borrowed money can be paid out to it; usually just to the primary one. */
  takesDraws?: boolean;
  /** The account that took this one's place. */
  successorId?: string;
  /** The balance before the first entry. */
  openingCents: number;
}

export interface Dispute {
  readonly id: string;
  /** What has become of the dispute so far, the newest step last. */
  steps: { status: CardDisputeStatus; date: Date }[];
  replacementCardId?: string;
  reimbursement?: Entry;
}

export interface Check {
  readonly id: string;
  status: CheckDepositStatus;
  description: string;
  failureReason?: CheckDepositFailureReason;
  /** The part of the check that the bank can't read, and why. */
  error?: { part: 'frontImage' | 'backImage' | 'amount'; code: CheckDepositErrorCode };
  /** Uploaded photos; null where one got lost, absent for checks that came with the books. */
  frontImageId?: string | null;
  backImageId?: string | null;
}

/** What an entry is about, beyond the money. */
export type Details =
  | { kind: 'card'; cardId: string; dispute?: Dispute }
  | {
      kind: 'transfer';
      method: TransferMethod;
      payee?: string;
      payeeLastDigits?: string;
      description?: string;
      /** The account at another bank that the money comes from. */
      externalAccountId?: string;
    }
  | { kind: 'payout' }
  | {
      kind: 'cashback';
      items: { cents: number; category: RewardCategory; percentage: string; vendor?: string }[];
    }
  | { kind: 'interest'; rates: { rate: string; from: Date; until: Date }[] }
  | { kind: 'check'; check: Check }
  | { kind: 'reimbursement'; disputeId: string }
  | { kind: 'other' };

/** What entries of one sort have in common. */
export interface Sort {
  label: TransactionLabel | null;
  direction: TransactionDirection;
  category: TransactionCategory;
  details: Details | null;
  counterparty?: string;
  merchantCategoryCode?: string;
  /** Workdays until the money is booked for good. */
  settlesIn?: number;
  /** The hour in New York until which it takes a workday less. */
  cutOffHour?: number;
  /** The limit that it uses up. */
  limit?: TransferType;
  hasReceipt?: boolean;
  /** Where a receipt lies that isn't the bank's own. */
  receiptUrl?: string;
}

export interface NewEntry extends Sort {
  accountId: string;
  /** Money that leaves is negative. */
  cents: number;
  date?: Date;
  title: string;
  /** It failed or was cancelled, and moves no money. */
  ended?: 'FAILED' | 'VOID';
}

/** One line in the books. */
export interface Entry extends NewEntry {
  readonly id: string;
  readonly gid: string;
  readonly date: Date;
  /** When the money is booked for good. */
  settles: Date;
  readonly links: { relation: TransactionRelation; entry: Entry }[];
}

/** Links two entries: `otherIsIts` says what `other` is to `one`, such as its fee. */
export function link(
  one: Entry,
  otherIsIts: TransactionRelation,
  other: Entry,
  oneIsIts: TransactionRelation,
) {
  one.links.push({ relation: otherIsIts, entry: other });
  other.links.push({ relation: oneIsIts, entry: one });
}

/** A check that the bank can't read waits for better photos, however long that takes. */
export const isHeldUp = ({ details }: Entry) =>
  details?.kind === 'check' && details.check.status === 'REQUIRES_USER_ACTION';

export const statusOf = (entry: Entry): TransactionStatus =>
  entry.ended ?? (isHeldUp(entry) || entry.settles.getTime() > Date.now() ? 'PENDING' : 'POSTED');

/** Outgoing money is deducted at once, incoming money is added when it settles. */
const countsFrom = ({ cents, date, settles }: Entry) => (cents < 0 ? date : settles);

const periodDays = { DAY: 1, WEEK: 7, MONTH: 30 };

let lastNumber = 132_965_000;

/** The accounts of a business and all that happened on them, newest first. */
export class Ledger {
  readonly entries: Entry[] = [];

  constructor(readonly accounts: Account[]) {}

  account(id: string) {
    return this.accounts.find((account) => account.id === id);
  }

  /** Accounts that money can move on. */
  get openAccounts() {
    return this.accounts.filter(({ successorId }) => !successorId);
  }

  record({ date = new Date(), ...entry }: NewEntry): Entry {
    const { settlesIn = 0, cutOffHour = 0 } = entry;
    const gid = `gid://vendrix/FinancialTransaction/${++lastNumber}`;
    const recorded: Entry = {
      ...entry,
      gid,
      id: Buffer.from(gid).toString('base64url'),
      date,
      settles: settlesIn > 0 ? settlingOf(date, settlesIn, cutOffHour) : date,
      links: [],
    };
    const older = this.entries.findIndex((known) => known.date <= date);
    this.entries.splice(older === -1 ? this.entries.length : older, 0, recorded);
    return recorded;
  }

  entry(id: string) {
    return this.entries.find((entry) => entry.id === id || entry.gid === id);
  }

  /** In cents, now or at an earlier moment. */
  balance(accountIds = this.accounts.map(({ id }) => id), until = new Date()): number {
    const opening = this.accounts
      .filter(({ id }) => accountIds.includes(id))
      .reduce((sum, { openingCents }) => sum + openingCents, 0);
    return this.#moving(accountIds)
      .filter((entry) => countsFrom(entry) <= until)
      .reduce((sum, { cents }) => sum + cents, opening);
  }

  /** The entries that change the balance of these accounts, now or later. */
  #moving(accountIds: string[]) {
    return this.entries.filter(
      (entry) => accountIds.includes(entry.accountId) && !entry.ended && !isHeldUp(entry),
    );
  }

  /** The balance at the end of each day, and as it is now for today. */
  history(accountIds = this.accounts.map(({ id }) => id), startDate: string, endDate: string) {
    const start = Date.parse(startDate);
    const changes = new Map<string, number>();
    const now = new Date();
    for (const entry of this.#moving(accountIds)) {
      if (countsFrom(entry) > now) continue;
      const day = dayOf(countsFrom(entry));
      changes.set(day, (changes.get(day) ?? 0) + entry.cents);
    }
    const days = [];
    let cents = this.balance(accountIds, new Date(start - 1));
    for (let time = start; time <= Date.parse(endDate); time += DAY_MS) {
      const day = dayOf(new Date(time));
      days.push({ day, cents: (cents += changes.get(day) ?? 0) });
    }
    return days;
  }

  /** How much of a limit has been used in the period that ends today, without one entry. */
  used(limit: TransferType, period: keyof typeof periodDays, except?: Entry) {
    const firstDay = dayOf(new Date(Date.now() - (periodDays[period] - 1) * DAY_MS));
    const counted = this.entries.filter(
      (entry) =>
        entry.limit === limit && entry !== except && !entry.ended && dayOf(entry.date) >= firstDay,
    );
    return {
      cents: counted.reduce((sum, { cents }) => sum + Math.abs(cents), 0),
      count: counted.length,
    };
  }
}
