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

/** In dollars: below this, the user is told how much is left this month. */
const LOW_LIMIT = 1000;

interface CheckDepositLimits {
  amountValidationMessage?: string;
  amountValidationVariant?: 'critical' | 'highlight';
  isAmountOverLimit: boolean;
  /** The highest amount that can be deposited; undefined without a limit. */
  maxCheckDepositAmount?: number;
}

/** Checks an amount against the bank's limits for check deposits. */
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
  const { formatMoney } = useCurrency();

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
        available: formatMoney({ amount: String(Math.max(Number(available), 0)), currencyCode }),
      }),
    );
  }
  if (exceeded?.amount)
    return refuse(
      i18n.translate('useCheckDepositLimits.exceedsLimit.description', {
        period: i18n.translate(`useCheckDepositLimits.exceedsLimit.period.${exceeded.period}`),
        limit: formatMoney(exceeded.amount),
      }),
    );

  const left = getLeftThisMonth(transferLimits, amount);
  if (amount > 0 && left && Number(left.amount) < LOW_LIMIT)
    return {
      amountValidationMessage: i18n.translate('useCheckDepositLimits.remainingLimit.description', {
        remaining: formatMoney(left),
      }),
      amountValidationVariant: 'highlight',
      isAmountOverLimit: false,
      maxCheckDepositAmount,
    };
  return { isAmountOverLimit: false, maxCheckDepositAmount };
}

const numberOf = (money: TransferLimit['amount']) => Number.parseFloat(money?.amount ?? '');

/** Returns the valid monthly limit that leaves the least. */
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

/** Returns how much can still be deposited this month after this check. */
function getLeftThisMonth(limits: readonly TransferLimit[], amount: number) {
  const monthly = getMostRestrictiveMonthlyCheckDepositLimit(limits);
  if (!monthly) return undefined;
  const left = roundToCents(numberOf(monthly.remainingAmount) - amount);
  return {
    amount: String(Math.max(left, 0)),
    currencyCode: monthly.remainingAmount?.currencyCode ?? CurrencyCode.Usd,
  };
}
