import { useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import {
  getExceededTransferLimit,
  getMostRestrictiveTransferLimitAmount,
  parseAmountInput,
  type TransferLimit,
} from '#components/transfers';
import { CurrencyCode, Period, TransferType } from '#core/schema';
import { checkDepositLimitsStrings } from './strings';

/** In dollars: with less than this left for the month, the person is told. */
const LOW_LIMIT = 1000;

interface CheckDepositLimits {
  amountValidationMessage?: string;
  amountValidationVariant?: 'critical' | 'highlight';
  isAmountOverLimit: boolean;
  /** The most that can be deposited at all; nothing when nothing bounds it. */
  maxCheckDepositAmount?: number;
}

/** Holds the amount of a check against what the bank takes by photo. */
export function useCheckDepositLimits({
  currentAmount,
  decimalSeparator,
  transferLimits = [],
}: {
  currentAmount: string;
  decimalSeparator: string;
  transferLimits?: readonly TransferLimit[];
}): CheckDepositLimits {
  const [i18n] = useI18n(checkDepositLimitsStrings);
  const { formatCurrency } = useCurrency();
  const format = (money: { amount: string; currencyCode: string }) =>
    formatCurrency({ value: money.amount, currency: money.currencyCode, form: 'short' });

  const amount = parseAmountInput(currentAmount, decimalSeparator);
  const maxCheckDepositAmount = getMostRestrictiveTransferLimitAmount(
    transferLimits,
    TransferType.CheckDeposit,
  );
  const refuse = (amountValidationMessage: string): CheckDepositLimits => ({
    amountValidationMessage,
    amountValidationVariant: 'critical',
    isAmountOverLimit: true,
    maxCheckDepositAmount,
  });

  const exceeded = getExceededTransferLimit(transferLimits, TransferType.CheckDeposit, amount);
  if (exceeded?.period === Period.Month && exceeded.remainingAmount) {
    const { amount: available, currencyCode } = exceeded.remainingAmount;
    return refuse(
      i18n.translate('useCheckDepositLimits.availableLimit.description', {
        // Negative if the bank has lowered the limit after a deposit.
        available: format({ amount: String(Math.max(Number(available), 0)), currencyCode }),
      }),
    );
  }
  if (exceeded?.amount)
    return refuse(
      i18n.translate('useCheckDepositLimits.exceedsLimit.description', {
        period: i18n.translate(`useCheckDepositLimits.exceedsLimit.period.${exceeded.period}`),
        limit: format(exceeded.amount),
      }),
    );

  const left = getLeftThisMonth(transferLimits, amount);
  if (amount > 0 && left && Number(left.amount) < LOW_LIMIT)
    return {
      amountValidationMessage: i18n.translate('useCheckDepositLimits.remainingLimit.description', {
        remaining: format(left),
      }),
      amountValidationVariant: 'highlight',
      isAmountOverLimit: false,
      maxCheckDepositAmount,
    };
  return { isAmountOverLimit: false, maxCheckDepositAmount };
}

const numberOf = (money: TransferLimit['amount']) => Number.parseFloat(money?.amount ?? '');

/** Of the monthly limits that make sense, the one that leaves least. */
function getMostRestrictiveMonthlyCheckDepositLimit(limits: readonly TransferLimit[]) {
  const left = (limit: TransferLimit) => numberOf(limit.remainingAmount);
  return limits
    .filter(
      (limit) =>
        limit.transferType === TransferType.CheckDeposit &&
        limit.period === Period.Month &&
        Number.isFinite(numberOf(limit.amount)) &&
        left(limit) <= numberOf(limit.amount),
    )
    .sort((a, b) => left(a) - left(b))[0];
}

const roundToCents = (amount: number) => Math.round(amount * 100) / 100;

/** What the month has room for once this check is deposited. */
function getLeftThisMonth(limits: readonly TransferLimit[], amount: number) {
  const monthly = getMostRestrictiveMonthlyCheckDepositLimit(limits);
  if (!monthly) return undefined;
  const left = roundToCents(numberOf(monthly.remainingAmount) - amount);
  return {
    amount: String(Math.max(left, 0)),
    currencyCode: monthly.remainingAmount?.currencyCode ?? CurrencyCode.Usd,
  };
}
