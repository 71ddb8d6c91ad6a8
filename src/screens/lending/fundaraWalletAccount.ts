import { CurrencyCode, ToravelAccountStatus } from '#core/schema';

interface Money {
  amount: string;
  currencyCode: CurrencyCode;
}

/** A line of credit as the wallet shows it, beside the accounts of the business. */
export interface FundaraWalletAccount {
  id: string;
  nickname: string;
  status: ToravelAccountStatus;
  /** What its row says. */
  balance: Money;
  /** What is owed. */
  outstandingBalance: Money;
  /** What can still be drawn. */
  availableBalance: Money;
  limit: Money;
  tranches: { nodes: readonly { name: string; outstandingBalance: Money }[] };
  /** A day such as "2026-04-20". */
  acceptanceDate?: string | null;
}

export const FUNDARA_WALLET_ACCOUNT_ID = 'fundara-line';

const usd = (amount: string): Money => ({ amount, currencyCode: CurrencyCode.Usd });

/** Shows what the wallet is going to look like: it loads no line of credit yet. */
export const PREVIEW_FUNDARA_WALLET_ACCOUNT: FundaraWalletAccount = {
  id: FUNDARA_WALLET_ACCOUNT_ID,
  nickname: 'Fundara',
  status: ToravelAccountStatus.Active,
  balance: usd('0.00'),
  outstandingBalance: usd('0.00'),
  availableBalance: usd('80000.00'),
  limit: usd('80000.00'),
  tranches: { nodes: [] },
};

export const isVisibleFundaraWalletAccount = (
  account: Pick<FundaraWalletAccount, 'status'> | null | undefined,
): boolean =>
  account?.status === ToravelAccountStatus.Active ||
  account?.status === ToravelAccountStatus.Pending;

interface Build {
  isFundaraLineEnabled: boolean;
  isDevBuild: boolean;
  isInternalBuild: boolean;
}

export const isFundaraWalletPreviewAllowed = ({
  isFundaraLineEnabled,
  isDevBuild,
  isInternalBuild,
}: Build): boolean => isFundaraLineEnabled && (isDevBuild || isInternalBuild);

/** The line of credit that the wallet shows; customers' builds show none. */
export const getVisibleFundaraWalletAccount = (build: Build): FundaraWalletAccount | undefined =>
  isFundaraWalletPreviewAllowed(build) &&
  isVisibleFundaraWalletAccount(PREVIEW_FUNDARA_WALLET_ACCOUNT)
    ? PREVIEW_FUNDARA_WALLET_ACCOUNT
    : undefined;
