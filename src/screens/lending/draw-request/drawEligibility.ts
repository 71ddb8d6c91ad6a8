import type { FundaraLineWithdrawAvailableInfoQuery } from '#api';
import { formatAccountNumber } from '#components/accounts';
import { ToravelAccountStatus, WithdrawalRequirementStatus } from '#core/schema';
import type { Money } from '../line/lineOfCreditAccount';

/** The smallest draw, in the currency of the line of credit. */
export const FUNDARA_WITHDRAW_MIN_AMOUNT = 1000;

type Account = FundaraLineWithdrawAvailableInfoQuery['toravelAccount'];
type BankAccount = NonNullable<FundaraLineWithdrawAvailableInfoQuery['bankAccounts']>[number];

/** An account of the business that can receive a draw. */
export interface FundaraWithdrawDestination {
  id: string;
  name: 'ledgora' | 'account';
  title?: string;
  accountNumber?: string;
}

/** The data for a new draw. */
export interface FundaraWithdrawFlow {
  availableBalance: Money;
  apr: string;
  monthlyRate: string | null;
  remittanceRate: string;
  destination: FundaraWithdrawDestination;
  destinations: FundaraWithdrawDestination[];
}

export const canShowFundaraLineWithdrawEntry = (account: Account | undefined): boolean =>
  account?.status === ToravelAccountStatus.Active;

/** Returns the cost and the repayment rate of a draw; undefined until the bank has set them. */
function drawPricing(account: Account | undefined) {
  const { currentRate, monthlyCurrentRate } = account?.price?.apr ?? {};
  const remittanceRate = account?.remittanceRate.current;
  if (!currentRate || typeof remittanceRate !== 'string') return undefined;
  return { apr: currentRate, monthlyRate: monthlyCurrentRate ?? null, remittanceRate };
}

export const hasDrawPricing = (account: Account | undefined): boolean => !!drawPricing(account);

const hasPassedKycRequirements = ({ kycRequirements }: NonNullable<Account>) =>
  (kycRequirements ?? []).every(({ status }) => status === WithdrawalRequirementStatus.Passed);

export const canStartFundaraLineWithdraw = (
  account: Account | undefined,
  drawableAccounts: readonly BankAccount[],
): boolean =>
  canShowFundaraLineWithdrawEntry(account) &&
  !!account &&
  Number(account.availableBalance?.amount) >= FUNDARA_WITHDRAW_MIN_AMOUNT &&
  hasPassedKycRequirements(account) &&
  hasDrawPricing(account) &&
  drawableAccounts.length > 0;

export const toDestination = ({
  id,
  accountName,
  bankAccountIdentifier,
  isLedgora,
}: BankAccount): FundaraWithdrawDestination => ({
  id,
  name: isLedgora ? 'ledgora' : 'account',
  title: accountName ?? undefined,
  // The bank may send the full number, which others looking at the screen must not read.
  accountNumber: formatAccountNumber(bankAccountIdentifier?.slice(-4)) ?? undefined,
});

export function getFundaraWithdrawFlow(
  account: Account | undefined,
  drawableAccounts: readonly BankAccount[],
): FundaraWithdrawFlow | undefined {
  const pricing = drawPricing(account);
  const destinations = drawableAccounts.map(toDestination);
  const [destination] = destinations;
  if (!pricing || !destination || !account?.availableBalance) return undefined;
  return { availableBalance: account.availableBalance, ...pricing, destination, destinations };
}
