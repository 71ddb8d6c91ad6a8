import type { Controls } from '../../controls';
import type { Person } from '../../people';
import { usd } from '../../webPage';
import type {
  CategoryTotalInsight,
  CheckDepositIssueV1,
  NowFeedItem,
  TransactionInsightCategory,
} from '../api.generated';
import type { BankBusiness, Card } from '../BankBusiness';
import { DAY_MS, Day, dayOf } from '../calendar';
import { type Entry, isHeldUp } from '../Ledger';
import { dollars } from '../money';
import { nextHoliday } from '../workdays';
import { expiresSoon, toCard } from './cards';
import { accountGid } from './transactions';

const HOLIDAY_NOTICE_DAYS = 14;

/** The items of the Now feed, the most urgent first. */
export function toNowFeed(
  business: BankBusiness,
  person: Person,
  controls: Controls,
): NowFeedItem[] {
  if (controls.nowFeed === 'empty') return [];
  const item = (name: string, dismissible = false) => ({
    id: `${name}-${business.id}`,
    analyticsKey: name.replaceAll('-', '_'),
    dismissible,
  });
  const items: NowFeedItem[] = [];

  if (business.restriction)
    items.push({
      __typename: 'IdvChallengeFeedItemV1',
      ...item('idv-challenge'),
      ...restrictionText[business.restriction],
      status: business.restriction,
    });
  if (business.needsInformation)
    items.push({
      __typename: 'RemediationFeedItemV1',
      ...item('remediation'),
      title: 'Update your business details',
      body: 'Tell us who owns the business to keep your account open.',
    });
  if (!person.twoStepEnabled)
    items.push({
      __typename: 'TwoStepAuthFeedItemV1',
      ...item('two-step-auth'),
      title: 'Turn on two-step authentication',
      body: 'You need it to send money and use your cards.',
    });

  const issues = checkDepositIssues(business);
  if (issues.length > 0)
    items.push({ __typename: 'CheckDepositIssueFeedItemV1', ...item('check-deposits'), issues });

  const primary = business.ledger.openAccounts.find((account) => account.primary);
  if (primary)
    for (const card of physicalCardNews(business))
      items.push({
        __typename: 'PhysicalBankingCardFeedItemV1',
        ...item('physical-card'),
        id: `physical-card-${card?.id ?? business.id}`,
        bankAccountId: primary.id,
        card: () => card && toCard(business, card),
      });

  items.push({
    __typename: 'TransactionInsightFeedItemV1',
    ...item('insights'),
    ...insights(business),
  });

  if (business.credit?.status === 'proposal')
    items.push({
      __typename: 'FundaraOfferFeedItemV1',
      ...item('fundara-offer'),
      eyebrow: 'Fundara Line',
      title: `Up to $${(business.credit.limitCents / 100).toLocaleString('en-US')} for your business`,
      accessibilityLabel: 'See your offer for a line of credit',
    });

  const payable = business.cards.find(({ status }) => status === 'active');
  if (payable)
    items.push({
      __typename: 'AddToWalletFeedItemV1',
      ...item('add-to-wallet', true),
      body: `Pay with your phone: add card ·· ${payable.last4} to your wallet`,
      card: () => toCard(business, payable),
      wallet: {
        walletType: 'google_pay',
        eligible: true,
        ineligibleReason: null,
        primaryAccountIdentifier: `V-${payable.id}`,
      },
    });

  const holiday = nextHoliday();
  const isNear = holiday.date.getTime() - Date.now() < HOLIDAY_NOTICE_DAYS * DAY_MS;
  if (isNear || controls.nowFeed === 'withHoliday')
    items.push({
      __typename: 'BankingHolidayFeedItemV1',
      ...item(`holiday-${dayOf(holiday.date)}`, true),
      date: dayOf(holiday.date),
      holidayName: holiday.name,
      body: `Banks are closed for ${holiday.name}. Transfers wait until the next business day.`,
    });
  // A kind that this app is too old to know.
  items.push({ __typename: 'UnselectedFeedItem', id: 'survey' });
  return items;
}

const restrictionText = {
  ACTIVE: {
    title: 'Verify your identity',
    body: 'Transfers are on hold until we know it’s you.',
  },
  PENDING_REMEDIATION: {
    title: 'We’re reviewing your documents',
    body: 'This usually takes one to two business days.',
  },
  REMEDIATED: { title: 'You’re verified', body: 'Thank you. You can move money again.' },
};

/** The physical cards to activate or replace; a single null if none was ever ordered. */
function physicalCardNews({ cards }: BankBusiness): (Card | null)[] {
  const physical = cards.filter(({ heldBy, kind }) => kind === 'physical' && !heldBy);
  if (physical.length === 0) return [null];
  return physical.filter((card) => {
    if (cards.some(({ replacementForId }) => replacementForId === card.id)) return false;
    switch (card.status) {
      case 'canceled':
        return card.cancellationReason === 'user_reported_fraud';
      case 'expired':
        return true;
      case 'active':
        return expiresSoon(card);
      case 'inactive':
        return /pending|shipped|delivered/.test(card.delivery?.status ?? '');
      default:
        return false;
    }
  });
}

const issueText = {
  REQUIRES_USER_ACTION: 'Take new photos to add this check',
  FAILED: 'This check couldn’t be added',
} as const;

function checkDepositIssues({ ledger }: BankBusiness): CheckDepositIssueV1[] {
  return ledger.entries.flatMap(({ details, gid, accountId, cents, date }) => {
    if (details?.kind !== 'check') return [];
    const { status, id } = details.check;
    const isRecent = Date.now() - date.getTime() < 15 * DAY_MS;
    if (!isRecent || (status !== 'REQUIRES_USER_ACTION' && status !== 'FAILED')) return [];
    return {
      id: `check-${id}`,
      analyticsKey: `check_deposit_${status.toLowerCase()}`,
      dismissible: status === 'FAILED',
      title: `Check for ${usd(cents)}`,
      body: issueText[status],
      status,
      transactionGid: gid,
      financialAccountId: accountGid(accountId),
    };
  });
}

/** Money in and out during the seven days before today. */
function insights({ ledger }: BankBusiness) {
  const [from, until] = [new Day(7).at(0), new Day(1).at(24)];
  const [start, end] = [dayOf(from), dayOf(until)];
  const week = ledger.entries.filter(
    (entry) =>
      !entry.ended &&
      !isHeldUp(entry) &&
      entry.direction !== 'INTERNAL' &&
      dayOf(entry.date) >= start &&
      dayOf(entry.date) <= end,
  );
  const [credits, debits] = [
    week.filter(({ cents }) => cents > 0),
    week.filter(({ cents }) => cents < 0),
  ];
  const total = (entries: Entry[]) => entries.reduce((sum, { cents }) => sum + cents, 0);
  return {
    periodStart: start,
    periodEnd: end,
    creditTotal: dollars(total(credits)),
    debitTotal: dollars(-total(debits)),
    netAmount: dollars(total(week)),
    creditCategories: byCategory(credits),
    debitCategories: byCategory(debits),
  };
}

const labels: Partial<Record<TransactionInsightCategory, string>> = {
  PAYOUTS: 'Payouts',
  TRANSFERS: 'Transfers',
  REVERSAL: 'Refunds',
  CREDIT: 'Line of credit',
  REWARDS: 'Rewards',
  INVENTORY: 'Inventory',
  FOOD: 'Food and drinks',
  SOFTWARE: 'Software',
  TRANSPORTATION: 'Transportation',
  TRAVEL: 'Travel',
  UTILITIES: 'Utilities',
  SERVICES: 'Services',
  PROFESSIONAL_SERVICES: 'Wages',
  FINANCIAL_INSTITUTIONS: 'Insurance and bank fees',
  TAXES: 'Taxes',
  CASH: 'Cash',
  CHECK_DEPOSIT: 'Checks',
  RETAIL: 'Supplies and equipment',
};

/** The categories of people and companies that are paid by transfer. */
const payees: Record<string, TransactionInsightCategory> = {
  'Andina Green Coffee': 'INVENTORY',
  'Blue Harbor Goods': 'INVENTORY',
  'Blue Note Wholesale': 'INVENTORY',
  'Foundry Coworking': 'SERVICES',
  'Granite Mutual Insurance': 'FINANCIAL_INSTITUTIONS',
  'Maine Revenue Services': 'TAXES',
  'Northeast Espresso Repair': 'SERVICES',
  'Orion Coffee Machines': 'RETAIL',
  'Tidewater Payroll': 'PROFESSIONAL_SERVICES',
};

/** The highest merchant category code of each kind of merchant. */
const merchants: [number, TransactionInsightCategory][] = [
  [2999, 'SERVICES'],
  [3999, 'TRAVEL'],
  [4510, 'TRANSPORTATION'],
  [4511, 'TRAVEL'],
  [4799, 'TRANSPORTATION'],
  [4999, 'UTILITIES'],
  [5399, 'INVENTORY'],
  [5499, 'FOOD'],
  [5811, 'RETAIL'],
  [5814, 'FOOD'],
  [7299, 'RETAIL'],
  [7371, 'SERVICES'],
  [7372, 'SOFTWARE'],
  [8999, 'SERVICES'],
  [9999, 'TAXES'],
];

function categoryOf(entry: Entry): TransactionInsightCategory {
  const { category, merchantCategoryCode, details, links, cents } = entry;
  const isWireFee = links.some(({ relation }) => relation === 'WIRE_TRANSFER');
  if (isWireFee) return cents < 0 ? 'FINANCIAL_INSTITUTIONS' : 'REVERSAL';
  switch (category) {
    case 'CARD_PURCHASE':
      return merchants.find(([last]) => Number(merchantCategoryCode) <= last)?.[1] ?? 'RETAIL';
    case 'VENDRIX_DEPOSIT':
      return 'PAYOUTS';
    case 'REWARD':
    case 'APY_INTEREST':
      return 'REWARDS';
    case 'CHECK_DEPOSIT':
      return 'CHECK_DEPOSIT';
    case 'ATM_WITHDRAWAL':
    case 'CASH_DEPOSIT':
      return 'CASH';
    case 'REFUND':
    case 'REVERSAL':
    case 'RETURNED_TRANSFER':
      return 'REVERSAL';
    case 'CREDIT':
      return 'CREDIT';
    default:
      return (details?.kind === 'transfer' && payees[details.payee ?? '']) || 'TRANSFERS';
  }
}

function byCategory(entries: Entry[]): CategoryTotalInsight[] {
  const groups = new Map<TransactionInsightCategory, Entry[]>();
  for (const entry of entries) {
    const category = categoryOf(entry);
    groups.set(category, [...(groups.get(category) ?? []), entry]);
  }
  return [...groups]
    .map(([category, group]) => ({
      category,
      count: group.length,
      cents: Math.abs(group.reduce((sum, { cents }) => sum + cents, 0)),
    }))
    .sort((one, other) => other.cents - one.cents)
    .map(({ category, count, cents }) => ({
      category,
      categoryLabel: labels[category] ?? 'Other',
      count,
      totalAmount: dollars(cents),
    }));
}
