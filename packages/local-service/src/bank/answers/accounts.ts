import type {
  BankAccount,
  OriginatedInboundTransfer,
  OriginatedInboundTransferKind,
  OriginatedInboundTransferStatus,
} from '../api.generated';
import type { BankBusiness } from '../BankBusiness';
import { momentOf } from '../calendar';
import { type Account, type Entry, isHeldUp, statusOf } from '../Ledger';
import { dollars } from '../money';
import { toCheckDeposit, toTransaction, toTransactionPage } from './transactions';

/** Valid by its check digit, and no real bank's. */
export const ROUTING_NUMBER = '129000020';

export function toAccount(business: BankBusiness, account: Account): BankAccount {
  const { ledger } = business;
  const entries = ledger.entries.filter(({ accountId }) => accountId === account.id);
  const isPending = (entry: Entry) => statusOf(entry) === 'PENDING';
  const incoming = entries.filter(
    (entry) => entry.cents > 0 && isPending(entry) && !isHeldUp(entry),
  );
  const incomingAmount = dollars(incoming.reduce((sum, { cents }) => sum + cents, 0));
  const successor = account.successorId ? ledger.account(account.successorId) : undefined;

  return {
    id: account.id,
    bankAccountAccessorId: `baa_${account.id}`,
    nickname: account.nickname,
    primary: !!account.primary,
    salesTaxAccount: !!account.salesTax,
    accountNumberLastDigits: account.number?.slice(-4),
    routingNumberLastDigits: account.number && ROUTING_NUMBER.slice(-4),
    balance: { available: dollars(ledger.balance([account.id])) },
    pendingIncomingAmount: incomingAmount,
    pendingIncomingAmountV2: incomingAmount,
    successor: () => successor && toAccount(business, successor),
    cardCreationEligibility: { eligible: !!account.primary },
    sensitiveAccountDetails: account.number
      ? { accountNumber: account.number, routingNumber: ROUTING_NUMBER }
      : null,
    transactionFeedV3: (asked) => toTransactionPage(business, entries, asked),
    transactionV3({ gid }) {
      const entry = ledger.entry(gid);
      return entry?.accountId === account.id ? toTransaction(business, entry) : null;
    },
    inboundTransfers: ({ first, statuses, kinds }) => ({
      nodes: entries
        .flatMap((entry) => toInboundTransfer(business, entry))
        .filter(({ kind }) => !kinds || kinds.includes(kind))
        .filter(({ status }) => !statuses || statuses.includes(status))
        .slice(0, first ?? 20)
        .map(({ transfer }) => transfer),
    }),
    pendingCheckDeposits: ({ first }) => ({
      nodes: incoming
        .flatMap((entry) =>
          entry.details?.kind === 'check'
            ? toCheckDeposit(business, entry, entry.details.check)
            : [],
        )
        .slice(0, first ?? 20),
    }),
  };
}

const inboundStatus = {
  PENDING: 'PROCESSING',
  POSTED: 'SUCCEEDED',
  FAILED: 'FAILED',
  VOID: 'CANCELED',
} as const;

interface InboundTransfer {
  kind: OriginatedInboundTransferKind;
  status: OriginatedInboundTransferStatus;
  transfer: OriginatedInboundTransfer;
}

function toInboundTransfer(business: BankBusiness, entry: Entry): InboundTransfer[] {
  const { details, limit } = entry;
  if (details?.kind !== 'transfer' || (limit !== 'incoming' && limit !== 'cash_voucher')) return [];
  const status = inboundStatus[statusOf(entry)];
  const shared = { id: entry.id, amount: dollars(entry.cents), createdAt: momentOf(entry.date) };
  if (limit === 'cash_voucher') {
    const transfer = { __typename: 'CashVoucherInboundTransfer' as const, ...shared };
    return [{ kind: 'US_CASH_VOUCHER', status, transfer }];
  }
  const source = business.externalAccounts.find(({ id }) => id === details.externalAccountId);
  const transfer = {
    __typename: 'ACHInboundTransfer' as const,
    ...shared,
    externalAccount: source && toExternalAccount(source),
  };
  return [{ kind: 'US_BANK_ACCOUNT', status, transfer }];
}

export const toExternalAccount = ({
  id,
  institution,
  lastDigits,
  status,
}: BankBusiness['externalAccounts'][number]) => ({
  id,
  accountNumberLastDigits: lastDigits,
  institutionName: institution,
  status,
  hasMandate: status === 'active',
});
