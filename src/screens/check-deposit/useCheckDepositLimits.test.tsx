import { KitTestRoot } from '@ledgora/design-kit/testing';
import { renderHook } from '@testing-library/react-native';
import type { TransferLimit } from '#components/transfers';
import { CurrencyCode, Period, TransferType } from '#core/schema';
import { useCheckDepositLimits } from './useCheckDepositLimits';

const money = (amount?: string) => (amount ? { amount, currencyCode: CurrencyCode.Usd } : null);
const limit = (period: Period, left: string, amount?: string) =>
  ({
    transferType: TransferType.CheckDeposit,
    period,
    amount: money(amount),
    remainingAmount: money(left),
    count: null,
    remainingCount: null,
  }) as TransferLimit;

const month = limit(Period.Month, '4200', '5000');
const day = limit(Period.Day, '1000', '2000');

test.each([
  ['3000', [month], undefined, undefined],
  ['3500', [month], 'highlight', '$700.00 left this month after this check'],
  ['4200', [month], 'highlight', '$0.00 left this month after this check'],
  ['4300', [month], 'critical', '$4,200.00 available to add this month'],
  ['0', [limit(Period.Month, '10', '5000')], undefined, undefined],
  ['0', [limit(Period.Month, '-50', '5000')], 'critical', '$0.00 available to add this month'],
  ['1500', [month, day], 'critical', 'Exceeds daily limit of $2,000.00'],
  [
    '1500',
    [limit(Period.Month, '800', '5000'), day],
    'critical',
    '$800.00 available to add this month',
  ],
  // A limit without an amount is ignored, and so is one with more left than its amount.
  ['1500', [limit(Period.Day, '1000')], undefined, undefined],
  ['5900', [limit(Period.Month, '6000', '5000')], undefined, undefined],
  ['9000', [], undefined, undefined],
])('a check of %s with the limits %j', async (currentAmount, transferLimits, variant, message) => {
  const { result } = await renderHook(
    () => useCheckDepositLimits({ currentAmount, decimalSeparator: '.', transferLimits }),
    { wrapper: KitTestRoot },
  );
  expect(result.current).toMatchObject({ isAmountOverLimit: variant === 'critical' });
  expect(result.current.amountValidationVariant).toBe(variant);
  expect(result.current.amountValidationMessage).toBe(message);
});
