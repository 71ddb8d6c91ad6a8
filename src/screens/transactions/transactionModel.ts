import type { I18n } from '@ledgora/i18n';
import type { TransactionV3ListItemFragment } from '#api';
import { formatDay } from '#components/dates';
import {
  CheckDepositStatus,
  parseGid,
  TransactionDirection,
  TransactionLabel,
  TransactionRelation,
  TransferMethod,
  withFallback,
} from '#core/schema';

export type Transaction = TransactionV3ListItemFragment;
/** The metadata of a transaction, from a list row or from its details. */
export type TransactionMetadata =
  | {
      __typename: string;
      transferMethod?: TransferMethod | null;
      linkedTransactions?: readonly { relation: TransactionRelation }[] | null;
      checkStatus?: CheckDepositStatus | null;
      requiresAction?: boolean;
    }
  | null
  | undefined;
type Direction = TransactionDirection;

/**
 * Whether the account received money. Between the user's own accounts only the sign of the amount
 * tells.
 */
export const hasComeIn = (direction: Direction, amount?: { amount: string }) =>
  direction === TransactionDirection.Inbound ||
  (direction === TransactionDirection.Internal && Number(amount?.amount) > 0);

const isTransfer = (metadata: TransactionMetadata) => metadata?.__typename === 'TransferMetadata';
const isCheckDeposit = (metadata: TransactionMetadata) =>
  metadata?.__typename === 'CheckDepositMetadata';
const isLinked = (metadata: TransactionMetadata, relation: TransactionRelation) =>
  !!metadata?.linkedTransactions?.some((link) => link.relation === relation);

export const isInternalTransfer = (metadata: TransactionMetadata) =>
  isTransfer(metadata) && metadata?.transferMethod === TransferMethod.Internal;

export const isDomesticUSWireTransfer = (metadata: TransactionMetadata) =>
  isTransfer(metadata) && metadata?.transferMethod === TransferMethod.UsDomesticWire;

/** The fee of a wire transfer. */
export const isWireTransferFee = (metadata: TransactionMetadata, direction: Direction) =>
  direction === TransactionDirection.Outbound &&
  isTransfer(metadata) &&
  isLinked(metadata, TransactionRelation.WireTransfer);

/** The refund of such a fee. */
export const isWireTransferFeeReversal = (metadata: TransactionMetadata, direction: Direction) =>
  direction === TransactionDirection.Inbound &&
  isTransfer(metadata) &&
  isLinked(metadata, TransactionRelation.WireTransfer) &&
  isLinked(metadata, TransactionRelation.WireTransferFee);

export const hasReversalRelation = (metadata: TransactionMetadata) =>
  isLinked(metadata, TransactionRelation.Reverses) ||
  isLinked(metadata, TransactionRelation.ReversedBy);

export const isCheckDepositReversalMetadata = (metadata: TransactionMetadata) =>
  isCheckDeposit(metadata) ||
  (isTransfer(metadata) && metadata?.transferMethod === TransferMethod.UsCheck);

/** An action that the bank requires of the user takes precedence over the check's status. */
export function getResolvedCheckDepositStatus(metadata: TransactionMetadata) {
  if (!isCheckDeposit(metadata)) return undefined;
  return metadata?.requiresAction
    ? CheckDepositStatus.RequiresUserAction
    : (metadata?.checkStatus ?? undefined);
}

export const TRANSACTION_GENERIC_REWARD_DISPLAY_TYPE_KEY = 'REWARD_GENERIC';

export function getTransactionRewardDisplayTypeKey(metadata: TransactionMetadata) {
  if (metadata?.__typename === 'APYRewardMetadataV2') return 'APY_INTEREST';
  return metadata?.__typename === 'RewardMetadataV2'
    ? 'REWARD'
    : TRANSACTION_GENERIC_REWARD_DISPLAY_TYPE_KEY;
}

const displayTypeKeyOf = withFallback(
  {
    [TransactionLabel.AddedFunds]: 'ADDED_FUNDS',
    [TransactionLabel.AtmWithdrawal]: 'ATM_WITHDRAWAL',
    [TransactionLabel.CardPurchase]: 'CARD_PURCHASE',
    [TransactionLabel.InboundTransfer]: 'TRANSFER_INBOUND',
    [TransactionLabel.InternalTransfer]: 'TRANSFER_INTERNAL',
    [TransactionLabel.OutboundTransfer]: 'TRANSFER_OUTBOUND',
    [TransactionLabel.Payout]: 'PAYOUT',
    [TransactionLabel.ReturnedTransfer]: 'RETURNED_TRANSFER',
    [TransactionLabel.Reversal]: 'REVERSAL',
    [TransactionLabel.ScheduledPayment]: 'SCHEDULED_PAYMENT',
  },
  'transaction',
);

interface DisplayTypeFacts {
  metadata: TransactionMetadata;
  transactionLabelType?: TransactionLabel | null;
  displayDirection: Direction;
  amount?: { amount: string };
  domesticUSWiresEnabled?: boolean;
}

/** Returns the key of the transaction's kind, for its labels. */
export function getTransactionDisplayTypeKey({
  metadata,
  transactionLabelType,
  displayDirection,
  amount,
  domesticUSWiresEnabled = false,
}: DisplayTypeFacts): string {
  if (domesticUSWiresEnabled) {
    if (isWireTransferFeeReversal(metadata, displayDirection)) return 'FEE_REVERSAL';
    if (isWireTransferFee(metadata, displayDirection)) return 'WIRE_TRANSFER_FEE';
    // An incoming wire keeps the bank's label, which tells whether it arrived or was returned.
    if (isDomesticUSWireTransfer(metadata) && !hasComeIn(displayDirection, amount))
      return 'WIRE_TRANSFER';
  }
  if (transactionLabelType === TransactionLabel.Rewards)
    return getTransactionRewardDisplayTypeKey(metadata);
  return displayTypeKeyOf(transactionLabelType);
}

export const getTransactionDisplayTypeTranslationKeyFromDisplayTypeKey = (key: string) =>
  key === 'transaction' ? key : `TransactionDisplayTypes.${key}`;

export const getTransactionDisplayTypeTranslationKey = (facts: DisplayTypeFacts) =>
  getTransactionDisplayTypeTranslationKeyFromDisplayTypeKey(getTransactionDisplayTypeKey(facts));

export type DateValue = Date | string | number;

/** The day in UTC, the same in every time zone: "2026-05-02". */
export function toUTCDateKey(value: DateValue): string {
  if (typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value)) return value;
  const date = new Date(value);
  if (!Number.isNaN(date.getTime())) return date.toISOString().slice(0, 10);
  return typeof value === 'string' ? value.slice(0, 10) : 'Invalid Date';
}

export function utcDateKeyToDate(key: string): Date {
  const [year = Number.NaN, month = Number.NaN, day = Number.NaN] = key.split('-').map(Number);
  return new Date(Date.UTC(year, month - 1, day));
}

export const isToday = (value: DateValue) => toUTCDateKey(value) === toUTCDateKey(new Date());

export function isYesterday(value: DateValue) {
  const yesterday = utcDateKeyToDate(toUTCDateKey(new Date()));
  yesterday.setUTCDate(yesterday.getUTCDate() - 1);
  return toUTCDateKey(value) === toUTCDateKey(yesterday);
}

export const formatMediumDate = (i18n: I18n, value: DateValue) =>
  formatDay(i18n, value, { dateStyle: 'medium', timeZone: 'UTC' });

export function findBankAccount<Account extends { id: string }>(
  accounts: Account | readonly Account[] | undefined,
  financialAccountId: string,
): Account | undefined {
  const id = parseGid(financialAccountId);
  if (!id || !accounts) return undefined;
  const list = Array.isArray(accounts) ? accounts : [accounts as Account];
  return list.find((account) => account.id === id);
}
