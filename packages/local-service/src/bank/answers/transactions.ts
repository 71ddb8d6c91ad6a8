import type {
  LinkedTransaction,
  TransactionMetadata,
  TransactionStatus,
  TransactionV3,
  TransactionV3Connection,
} from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { DAY_MS, dayOf, momentOf } from '../calendar';
import { addressOf } from '../documents';
import { type Check, type Dispute, type Entry, statusOf } from '../Ledger';
import { dollars } from '../money';
import { toCard } from './cards';

export const accountGid = (id: string) => `gid://vendrix/BankAccount/${id}`;
const disputeGid = (id: string) => `gid://vendrix/CardDispute/${id}`;

const MAX_PER_PAGE = 100;
const DISPUTABLE_DAYS = 110;

export const toTransaction = (business: BankBusiness, entry: Entry): TransactionV3 => ({
  id: entry.id,
  gid: entry.gid,
  financialAccountId: accountGid(entry.accountId),
  amount: dollars(entry.cents),
  date: momentOf(entry.date),
  postedAt: statusOf(entry) === 'POSTED' ? momentOf(entry.settles) : null,
  status: statusOf(entry),
  regulatoryReceiptUrl:
    entry.receiptUrl ?? (entry.hasReceipt ? addressOf(business, `receipts/${entry.id}`) : null),
  display: {
    title: entry.title,
    transactionLabelType: entry.label,
    counterpartyName: entry.counterparty,
    direction: entry.direction,
    category: entry.category,
    merchantCategoryCode: entry.merchantCategoryCode,
  },
  metadata: () => toMetadata(business, entry),
});

function toMetadata(business: BankBusiness, entry: Entry): TransactionMetadata | null {
  const { details } = entry;
  const linkedTransactions = (): LinkedTransaction[] =>
    entry.links.map((link) => ({
      relation: link.relation,
      transaction: () => toTransaction(business, link.entry),
    }));

  switch (details?.kind) {
    case undefined:
      return null;
    case 'card': {
      const card = business.cards.find(({ id }) => id === details.cardId);
      const disputableStatus = disputability(entry);
      return {
        __typename: 'CardTransactionMetadata',
        card: () => card && toCard(business, card),
        disputable: disputableStatus === 'disputable',
        disputableStatus,
        disputeGid: details.dispute && disputeGid(details.dispute.id),
        dispute: details.dispute && toDispute(business, details.dispute),
      };
    }
    case 'transfer': {
      const own = accountGid(entry.accountId);
      return {
        __typename: 'TransferMetadata',
        payeeName: details.payee,
        payeeAccountLast4: details.payeeLastDigits,
        payeeGid: null,
        sourceAccountGid: entry.cents < 0 ? own : null,
        destinationAccountGid: entry.cents < 0 ? null : own,
        transferMethod: details.method,
        cancelable: false,
        expectedPostDate: dayOf(entry.settles),
        depositGid: null,
        description: details.description,
        linkedTransactions,
      };
    }
    case 'payout':
      return {
        __typename: 'DepositMetadataV2',
        depositGid: `gid://vendrix/PaymentsPayout/${entry.gid.split('/').at(-1)}`,
      };
    case 'cashback':
      return {
        __typename: 'RewardMetadataV2',
        itemBreakdown: details.items.map(({ cents, category, percentage, vendor }) => ({
          amount: dollars(cents),
          category,
          rewardPercentage: percentage,
          vendor,
        })),
      };
    case 'interest':
      return {
        __typename: 'APYRewardMetadataV2',
        apyRates: details.rates.map(({ rate, from, until }) => ({
          apyRate: rate,
          validFrom: momentOf(from),
          validUntil: momentOf(until),
        })),
      };
    case 'check':
      return {
        __typename: 'CheckDepositMetadata',
        checkStatus: checkStatusOf(entry, details.check),
        requiresAction: details.check.status === 'REQUIRES_USER_ACTION',
        linkedTransactions,
        checkDeposit: toCheckDeposit(business, entry, details.check),
      };
    case 'reimbursement':
      return {
        __typename: 'DebitReversalMetadata',
        reimbursementForDisputeGid: disputeGid(details.disputeId),
        linkedTransactions,
      };
    case 'other':
      return { __typename: 'UnselectedMetadata', id: null };
  }
}

export function disputability(entry: Entry) {
  if (entry.details?.kind === 'card' && entry.details.dispute) return 'dispute_already_exists';
  if (entry.category !== 'CARD_PURCHASE') return 'transaction_type_not_elegible';
  if (statusOf(entry) !== 'POSTED') return 'transaction_not_posted';
  return Date.now() - entry.date.getTime() > DISPUTABLE_DAYS * DAY_MS
    ? 'transaction_too_old'
    : 'disputable';
}

function toDispute(business: BankBusiness, { id, steps, ...dispute }: Dispute) {
  const replacement = business.cards.find((card) => card.id === dispute.replacementCardId);
  const { reimbursement } = dispute;
  return {
    id: disputeGid(id),
    status: steps.at(-1)?.status ?? 'unsubmitted',
    statusTransitions: steps.map(({ status, date }, index) => ({
      createdAt: momentOf(date),
      fromStatus: steps[index - 1]?.status,
      toStatus: status,
    })),
    replacementCard: () => replacement && toCard(business, replacement),
    reimbursementBankingTransaction: () => reimbursement && toTransaction(business, reimbursement),
  };
}

/** A check has cleared if it wasn't returned before its entry was posted. */
const checkStatusOf = (entry: Entry, { status }: Check) =>
  status === 'PROCESSING' && statusOf(entry) === 'POSTED' ? 'SUCCEEDED' : status;

export function toCheckDeposit(business: BankBusiness, entry: Entry, check: Check) {
  const { id, cents, date } = entry;
  const image = (side: 'front' | 'back', uploaded: string | null | undefined) => {
    if (uploaded === null) return null;
    const address = addressOf(business, uploaded ? `files/${uploaded}` : `checks/${id}/${side}`);
    return { originalUrl: address, smallUrl: address };
  };
  return {
    id: check.id,
    status: checkStatusOf(entry, check),
    amount: dollars(cents),
    createdAt: momentOf(date),
    description: check.description,
    failureReason: check.failureReason,
    fieldErrors: check.error && {
      frontImage: null,
      backImage: null,
      amount: null,
      [check.error.part]: { code: check.error.code },
    },
    frontImage: image('front', check.frontImageId),
    backImage: image('back', check.backImageId),
  };
}

interface PageRequest {
  first?: number | null;
  after?: string | null;
  cardId?: string | null;
  description?: string | null;
  statuses?: TransactionStatus[] | null;
}

/** A page of the entries that a request asks for. A cursor is the id of its entry; the next page begins after it. */
export function toTransactionPage(
  business: BankBusiness,
  entries: readonly Entry[],
  { first, after, cardId, description, statuses }: PageRequest,
): TransactionV3Connection {
  const text = description?.trim().toLowerCase();
  const found = entries.filter(
    (entry) =>
      (!statuses || statuses.includes(statusOf(entry))) &&
      (!cardId || (entry.details?.kind === 'card' && entry.details.cardId === cardId)) &&
      (!text || entry.title.toLowerCase().includes(text)),
  );
  const known = found.findIndex(({ id }) => id === after);
  const rest = after && known === -1 ? [] : found.slice(known + 1);
  const page = rest.slice(0, Math.min(first ?? 20, MAX_PER_PAGE));
  return {
    edges: page.map((entry) => ({ cursor: entry.id, node: toTransaction(business, entry) })),
    pageInfo: { endCursor: page.at(-1)?.id, hasNextPage: rest.length > page.length },
  };
}
