/*
 * Turns a business and its ledger into the object that answers the bank's GraphQL queries. Plain
 * values are worked out when the object is built, while fields that take arguments are functions
 * that run when they are asked for. The feed of the whole business and that of a single account
 * share one paging function and differ only in the entries they pass to it. Amounts stay in signed
 * cents until they are turned into dollars for the answer.
 */
import type { Controls } from '../controls';
import { type Account, dollars, type Entry, type Ledger } from './ledger';
import type { BankBusiness } from './sampleBusinesses';

type Arguments = Record<string, any>;
const accountGid = (id: string) => `gid://vendrix/BankAccount/${id}`;

/**
 * Optional facts become null rather than undefined, so that the answer states their absence. Only
 * a posted entry has a posting date, and it is the same as its date.
 */
const toTransaction = (entry: Entry) => ({
  id: entry.id,
  gid: entry.gid,
  financialAccountId: accountGid(entry.accountId),
  amount: dollars(entry.cents),
  date: entry.date.toISOString(),
  postedAt: entry.status === 'POSTED' ? entry.date.toISOString() : null,
  status: entry.status,
  display: {
    title: entry.title,
    transactionLabelType: entry.label,
    counterpartyName: entry.counterparty ?? null,
    direction: entry.direction,
    category: entry.category,
    merchantCategoryCode: entry.merchantCategoryCode ?? null,
  },
  metadata: entry.metadata,
});

/** A page of the entries that a request asks for. */
function feed(entries: readonly Entry[], { first = 20, after, statuses, description }: Arguments) {
  // A description of blanks alone becomes an empty text, which filters nothing. The title is
  // searched without regard to case.
  const text = description?.trim().toLowerCase();
  const found = entries.filter(
    ({ status, title }) =>
      (!statuses || statuses.includes(status)) && (!text || title.toLowerCase().includes(text)),
  );
  // The cursor is the id of the last entry seen, so the page starts one behind it. A cursor that
  // isn't among the filtered entries gives -1 + 1 = 0, the first page again. The filters must
  // therefore stay the same from page to page.
  const start = after ? found.findIndex(({ id }) => id === after) + 1 : 0;
  const page = found.slice(start, start + first);
  // With 45 entries and pages of 20, the third page starts at 40: 40 + 20 is not below 45, so no
  // page follows. An empty page has null as its end cursor.
  return {
    edges: page.map((entry) => ({ cursor: entry.id, node: toTransaction(entry) })),
    pageInfo: { endCursor: page.at(-1)?.id ?? null, hasNextPage: start + first < found.length },
  };
}

function toAccount(ledger: Ledger, account: Account): object {
  const entries = ledger.entries.filter(({ accountId }) => accountId === account.id);
  // Money on its way in: pending entries above zero. Pending payments are negative and left out.
  const incoming = entries
    .filter(({ status, cents }) => status === 'PENDING' && cents > 0)
    .reduce((sum, { cents }) => sum + cents, 0);
  const successor = account.successorId ? ledger.account(account.successorId) : undefined;
  return {
    id: account.id,
    bankAccountAccessorId: `ba-${account.id}`,
    nickname: account.nickname,
    primary: !!account.primary,
    salesTaxAccount: !!account.salesTax,
    accountNumberLastDigits: account.lastDigits,
    routingNumberLastDigits: account.lastDigits && '0021',
    balance: { available: dollars(ledger.balance([account.id])) },
    pendingIncomingAmount: dollars(incoming),
    pendingIncomingAmountV2: dollars(incoming),
    // A function, so that a chain of successors is followed only as far as a query asks for it.
    successor: () => successor && toAccount(ledger, successor),
    cardCreationEligibility: { eligible: true },
    transactionFeedV3: (asked: Arguments) => feed(entries, asked),
    transactionV3({ gid }: Arguments) {
      // Callers may name an entry by its short id or by its global one. Entries of other accounts
      // aren't found here.
      const entry = entries.find((known) => known.id === gid || known.gid === gid);
      return entry && toTransaction(entry);
    },
    inboundTransfers: { nodes: [] },
    pendingCheckDeposits: { nodes: [] },
  };
}

/**
 * In cents; the underscores set off the last two digits, so this is 25,000 dollars.
 */
const DAILY_LIMIT_CENTS = 25_000_00;
/**
 * Both days are taken in UTC, so the limit starts anew at midnight UTC, not at local midnight.
 */
const isToday = (date: Date) =>
  date.toISOString().slice(0, 10) === new Date().toISOString().slice(0, 10);

function transferLimits({ entries }: Ledger) {
  // Outgoing entries are negative, so subtracting them adds up what was spent: -300000 and -200000
  // give 500000 used, and 20,000 dollars remain. Status plays no part, so pending transfers count
  // too.
  const used = entries
    .filter(({ date, label }) => isToday(date) && label === 'OUTBOUND_TRANSFER')
    .reduce((sum, { cents }) => sum - cents, 0);
  return [
    {
      transferType: 'outgoing',
      period: 'DAY',
      amount: dollars(DAILY_LIMIT_CENTS),
      remainingAmount: dollars(Math.max(DAILY_LIMIT_CENTS - used, 0)),
      count: null,
      remainingCount: null,
    },
  ];
}

/**
 * "none" has no status, and the list of restrictions below then stays empty.
 */
const restriction = { none: undefined, active: 'ACTIVE', pending: 'PENDING_REMEDIATION' };

/** A business as the bank's API shows it. */
export function resolveBusiness(business: BankBusiness, controls: Controls) {
  const { ledger } = business;
  const status = restriction[controls.verification];
  // An account that was replaced names its successor. These are the ones that nothing has
  // replaced.
  const current = ledger.accounts.filter(({ successorId }) => !successorId);
  return {
    id: business.id,
    publicUuid: business.publicUuid,
    ownerId: String(business.storeId),
    ownerType: 'shop',
    name: business.name,
    profileName: business.name,
    commerceConnections: business.connections,
    statusForProduct: controls.onboarding === 'notStarted' ? 'initial' : controls.onboarding,
    riskRestrictions: status ? [{ id: '1', status, remediationKind: 'IDV_CHALLENGE' }] : [],
    // Every feature that is asked about is answered as enabled; without codes the list is empty.
    features: ({ codes = [] }: Arguments) =>
      codes.map((code: string) => ({ code, status: 'enabled' })),
    merchantActionProgress: { mobileAppInitialSignIn: business.firstSignIn },
    notificationSettings: [...business.notifications].map(([type, pushMobile]) => ({
      type,
      pushMobile,
    })),
    transferLimits: transferLimits(ledger),
    cardsDisabled: false,
    currentApyRate: { apyRate: business.apyRate, accurateAsOf: new Date().toISOString() },
    aggregateBankAccountsBalance: { available: dollars(ledger.balance()) },
    // Replaced accounts are listed only on request.
    bankAccounts: ({ includePredecessors }: Arguments) =>
      (includePredecessors ? ledger.accounts : current).map((account) =>
        toAccount(ledger, account),
      ),
    // Looks in the whole ledger rather than among the current accounts; an unknown id gives
    // undefined.
    bankAccount({ id }: Arguments) {
      const account = ledger.account(id);
      return account && toAccount(ledger, account);
    },
    externalAccounts: [],
    transferRecipients: [],
    transactionFeedV3: (asked: Arguments) => feed(ledger.entries, asked),
    balanceGraph: ({ accountIds, startDate, endDate }: Arguments) => ({
      points: ledger.history(accountIds, startDate, endDate),
    }),
    userCardHolder: { id: '9', name: null, bankingCards: [] },
    nowFeed: [],
  };
}
