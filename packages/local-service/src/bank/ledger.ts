import { randomUUID } from 'node:crypto';

const DAY_MS = 24 * 60 * 60 * 1000;

export const dollars = (cents: number) => ({
  amount: (cents / 100).toFixed(2),
  currencyCode: 'USD',
});
export const toCents = ({ amount }: { amount: string }) => Math.round(Number(amount) * 100);
export const dayOf = (date: Date) => date.toISOString().slice(0, 10);

export interface Account {
  readonly id: string;
  nickname: string | null;
  primary?: boolean;
  salesTax?: boolean;
  lastDigits: string | null;
  /** The account that took this one's place. */
  successorId?: string;
  /** What lay there before the first entry. */
  openingCents: number;
}

/** One line in the books. Money that leaves is negative. */
export interface Entry {
  readonly id: string;
  readonly gid: string;
  readonly accountId: string;
  readonly cents: number;
  readonly date: Date;
  status: 'PENDING' | 'POSTED' | 'FAILED' | 'VOID';
  title: string;
  label: string | null;
  direction: 'INBOUND' | 'OUTBOUND' | 'INTERNAL';
  category: string;
  counterparty?: string;
  merchantCategoryCode?: string;
  /** As the API gives it, with its `__typename`. */
  metadata: object | null;
  hasReceipt?: boolean;
}
export type NewEntry = Omit<Entry, 'id' | 'gid' | 'status' | 'metadata'> &
  Partial<Pick<Entry, 'status' | 'metadata'>>;

/** Money counts from when it has arrived, and no longer from when it has been promised away. */
const countsNow = ({ status, cents }: Entry) =>
  status === 'POSTED' || (status === 'PENDING' && cents < 0);

let lastNumber = 70_000;

/** The accounts of a business and everything that happened on them, newest first. */
export class Ledger {
  readonly entries: Entry[] = [];

  constructor(readonly accounts: Account[]) {}

  account(id: string) {
    return this.accounts.find((account) => account.id === id);
  }

  record(entry: NewEntry): Entry {
    const gid = `gid://vendrix/Transaction/${++lastNumber}`;
    const recorded: Entry = {
      status: 'POSTED',
      metadata: null,
      ...entry,
      gid,
      id: Buffer.from(gid).toString('base64url'),
    };
    const older = this.entries.findIndex(({ date }) => date <= recorded.date);
    this.entries.splice(older === -1 ? this.entries.length : older, 0, recorded);
    return recorded;
  }

  /** In cents, at the end of a day or now. */
  balance(accountIds = this.accounts.map(({ id }) => id), until = new Date()): number {
    const opening = this.accounts
      .filter(({ id }) => accountIds.includes(id))
      .reduce((sum, { openingCents }) => sum + openingCents, 0);
    return this.entries
      .filter((entry) => accountIds.includes(entry.accountId) && entry.date <= until)
      .filter(countsNow)
      .reduce((sum, { cents }) => sum + cents, opening);
  }

  history(accountIds: string[] | undefined, startDate: string, endDate: string) {
    const points = [];
    for (let day = Date.parse(startDate); day <= Date.parse(endDate); day += DAY_MS) {
      const end = new Date(day + DAY_MS - 1);
      points.push({
        date: dayOf(new Date(day)),
        availableBalance: dollars(this.balance(accountIds, end)),
      });
    }
    return points;
  }

  /** Moves money between two accounts of the business. */
  transfer(from: Account, to: Account, cents: number, description: string): Entry {
    const shared = {
      date: new Date(),
      label: 'INTERNAL_TRANSFER',
      direction: 'INTERNAL',
      category: 'TRANSFER',
      metadata: {
        __typename: 'TransferMetadata',
        transferMethod: 'INTERNAL',
        description,
        linkedTransactions: [],
      },
    } as const;
    const name = (account: Account) => (account.primary ? 'Main' : (account.nickname ?? 'Account'));
    this.record({ ...shared, accountId: to.id, cents, title: `From ${name(from)}` });
    return this.record({ ...shared, accountId: from.id, cents: -cents, title: `To ${name(to)}` });
  }

  /** Sends money out of the business. */
  send(from: Account, cents: number, payee: string, description: string): Entry {
    return this.record({
      accountId: from.id,
      cents: -cents,
      date: new Date(),
      status: 'PENDING',
      title: payee,
      counterparty: payee,
      label: 'OUTBOUND_TRANSFER',
      direction: 'OUTBOUND',
      category: 'TRANSFER',
      metadata: {
        __typename: 'TransferMetadata',
        transferMethod: 'ACH',
        payeeName: payee,
        description,
        linkedTransactions: [],
      },
    });
  }
}

export const newId = () => randomUUID();
