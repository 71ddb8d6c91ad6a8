import { useI18n } from '@ledgora/i18n';
import type { OwnAccount } from '#components/account-select';
import {
  getExceededTransferLimit,
  getExhaustedCountTransferLimit,
  getLimitTransferType,
  getMostRestrictiveTransferLimitAmount,
  getTransferType,
  type MoveMoneyAction,
  type MoveMoneySelection,
  parseAmountInput,
  type TransferLimit,
} from '#components/transfers';
import { TransferType } from '#core/schema';
import { transferLimitsStrings } from './strings';

interface TransferLimitsInput {
  action: MoveMoneyAction;
  bankAccounts: readonly OwnAccount[];
  currentAmount: string;
  decimalSeparator: string;
  feeAmount?: number;
  selectedSourceSelection?: MoveMoneySelection;
  selectedDestinationSelection?: MoveMoneySelection;
  transferLimits: readonly TransferLimit[];
}

interface TransferLimits {
  /** Why the amount can't be moved. */
  amountValidationError?: string;
  amountValidationErrorVariant?: 'neutral' | 'critical';
  /** The largest amount that can be moved; undefined without a limit. */
  maxTransferAmount?: number;
}

const toCents = (dollars: number) => Math.round(dollars * 100);

/** Checks an amount against the balance of its source and the bank's limits. */
export function useTransferLimits({
  action,
  bankAccounts,
  currentAmount,
  decimalSeparator,
  feeAmount = 0,
  selectedSourceSelection: source,
  selectedDestinationSelection: destination,
  transferLimits,
}: TransferLimitsInput): TransferLimits {
  const [i18n] = useI18n(transferLimitsStrings);
  const limitType = getLimitTransferType(getTransferType(action, source, destination));
  const amount = parseAmountInput(currentAmount, decimalSeparator);

  const account =
    source?.type === 'ledgoraBankAccount'
      ? bankAccounts.find(({ id }) => id === source.accountId)
      : undefined;
  const balance = Number.parseFloat(account?.balance?.available?.amount ?? '');
  const available = Number.isFinite(balance) ? toCents(balance) : undefined;
  const fee = toCents(feeAmount);

  const bounds = [
    limitType && getMostRestrictiveTransferLimitAmount(transferLimits, limitType),
    available !== undefined ? Math.max(available - fee, 0) / 100 : undefined,
  ].filter((bound) => bound !== undefined);
  const maxTransferAmount = bounds.length > 0 ? Math.min(...bounds) : undefined;

  const usedUp =
    limitType === TransferType.Incoming &&
    getExhaustedCountTransferLimit(transferLimits, limitType);
  if (usedUp)
    return {
      maxTransferAmount,
      amountValidationErrorVariant: 'neutral',
      amountValidationError: i18n.translate('useTransferLimits.countLimit.description', {
        count: usedUp.count ?? 0,
        period: i18n.translate(`useTransferLimits.countLimit.period.${usedUp.period}`),
      }),
    };

  const refuse = (amountValidationError: string): TransferLimits => ({
    maxTransferAmount,
    amountValidationErrorVariant: 'critical',
    amountValidationError,
  });
  if (available !== undefined && toCents(amount) + fee > available)
    return refuse(
      fee > 0 && toCents(amount) <= available
        ? i18n.translate('useTransferLimits.insufficientBalanceForTransferAndFees')
        : i18n.translate('useTransferLimits.exceedsAvailableBalance'),
    );

  const exceeded = limitType && getExceededTransferLimit(transferLimits, limitType, amount);
  if (exceeded)
    return refuse(
      i18n.translate('useTransferLimits.exceedsTransferLimit.description', {
        period: i18n.translate(`useTransferLimits.exceedsTransferLimit.period.${exceeded.period}`),
      }),
    );
  return { maxTransferAmount };
}
