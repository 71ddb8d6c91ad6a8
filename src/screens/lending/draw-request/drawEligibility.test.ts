import type { FundaraLineWithdrawAvailableInfoQuery } from '#api';
import { CurrencyCode, ToravelAccountStatus, WithdrawalRequirementStatus } from '#core/schema';
import { canStartFundaraLineWithdraw, getFundaraWithdrawFlow } from './drawEligibility';

type Account = NonNullable<FundaraLineWithdrawAvailableInfoQuery['toravelAccount']>;
const { Passed, Pending } = WithdrawalRequirementStatus;
const bankAccount = {
  id: '1',
  accountName: 'Main',
  bankAccountIdentifier: '730024821',
  availableForDrawRequests: true,
  isLedgora: false,
};
const account: Account = {
  id: '701',
  status: ToravelAccountStatus.Active,
  availableBalance: { amount: '1000.00', currencyCode: CurrencyCode.Usd },
  price: { apr: { currentRate: '0.0125', monthlyCurrentRate: null } },
  remittanceRate: { current: '0.12' },
  kycRequirements: [{ status: Passed }],
};
const withAvailable = (amount: string) => ({
  availableBalance: { amount, currencyCode: CurrencyCode.Usd },
});

test.each<[boolean, boolean, Partial<Account>]>([
  [true, true, {}],
  [true, true, { kycRequirements: [] }],
  [false, true, withAvailable('999.99')],
  [false, true, withAvailable('much')],
  [false, true, { status: ToravelAccountStatus.Pending }],
  [false, true, { kycRequirements: [{ status: Passed }, { status: Pending }] }],
  [false, false, { price: { apr: null } }],
  [false, false, { remittanceRate: { current: null } }],
])('a draw may start: %s, and is priced: %s, with %j', (mayStart, isPriced, change) => {
  const changed = { ...account, ...change };
  expect(canStartFundaraLineWithdraw(changed, [bankAccount])).toBe(mayStart);
  expect(!!getFundaraWithdrawFlow(changed, [bankAccount])).toBe(isPriced);
});

test('a draw requires an account that can receive it, shown by its last digits only', () => {
  expect(canStartFundaraLineWithdraw(account, [])).toBe(false);
  expect(getFundaraWithdrawFlow(account, [])).toBeUndefined();
  expect(getFundaraWithdrawFlow(account, [bankAccount])?.destination).toEqual({
    id: '1',
    name: 'account',
    title: 'Main',
    accountNumber: '·· 4821',
  });
});
