import { CurrencyCode, ToravelAccountStatus } from '#core/schema';

interface Money {
  amount: string;
  currencyCode: CurrencyCode;
}

/** A line of credit in the wallet's list of accounts. */
export interface FundaraWalletAccount {
  id: string;
  nickname: string;
  status: ToravelAccountStatus;
  /** The amount that the list shows. */
  balance: Money;
  /** The amount that the business owes. */
  outstandingBalance: Money;
  /** The amount that the business can still draw. */
  availableBalance: Money;
  limit: Money;
  tranches: { nodes: readonly { name: string; outstandingBalance: Money }[] };
  /** A date such as "2026-04-20". */
  acceptanceDate?: string | null;
}

export const FUNDARA_WALLET_ACCOUNT_ID = 'fundara-line';

const usd = (amount: string): Money => ({ amount, currencyCode: CurrencyCode.Usd });

/** Sample data: the wallet doesn't load the line of credit yet. */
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

/** Returns the line of credit for the wallet; undefined in customers' builds. */
export const getVisibleFundaraWalletAccount = (build: Build): FundaraWalletAccount | undefined =>
  isFundaraWalletPreviewAllowed(build) &&
  isVisibleFundaraWalletAccount(PREVIEW_FUNDARA_WALLET_ACCOUNT)
    ? PREVIEW_FUNDARA_WALLET_ACCOUNT
    : undefined;
