import type { GlyphName } from '@ledgora/design-kit';
import { TransactionCategory, withFallback } from '#core/schema';
import {
  isInternalTransfer,
  isWireTransferFee,
  isWireTransferFeeReversal,
  type Transaction,
  type TransactionMetadata,
} from './transactionModel';

export const MCC_OVERRIDE_ICONS: Record<number, GlyphName | undefined> = {
  4511: 'airplane',
  4814: 'phone',
  5411: 'food',
  5812: 'food',
  5815: 'button',
  5816: 'button',
  6051: 'bank',
  6211: 'bank',
  7372: 'code',
  7841: 'play-circle',
  9311: 'tax',
};

export const MCC_RANGE_ICONS: readonly [from: number, to: number, icon: GlyphName][] = [
  [1, 1499, 'nature'],
  [1500, 2999, 'tools'],
  [3000, 3999, 'airplane'],
  [4000, 4799, 'delivery'],
  [4800, 4999, 'lightbulb'],
  [5000, 7299, 'collections'],
  [7300, 8999, 'jobs'],
  [9000, 9999, 'organization'],
];

export const CATEGORY_ICONS: Record<TransactionCategory, GlyphName> = {
  [TransactionCategory.Adjustment]: 'adjust',
  [TransactionCategory.ApyInterest]: 'reward',
  [TransactionCategory.AtmWithdrawal]: 'atm-withdrawal',
  [TransactionCategory.AutoTransfer]: 'arrows-in-horizontal',
  [TransactionCategory.CardPurchase]: 'credit-card',
  [TransactionCategory.CashDeposit]: 'cash',
  [TransactionCategory.CheckDeposit]: 'paper-check',
  [TransactionCategory.Credit]: 'cash-dollar',
  [TransactionCategory.PayoutTransfer]: 'arrow-up-right',
  [TransactionCategory.PlatformCredit]: 'cash-dollar',
  [TransactionCategory.Refund]: 'replay-outline',
  [TransactionCategory.ReturnedTransfer]: 'arrow-down-left',
  [TransactionCategory.Reversal]: 'replay-outline',
  [TransactionCategory.Reward]: 'reward',
  [TransactionCategory.SalesTaxTransfer]: 'tax',
  [TransactionCategory.ScheduledPayment]: 'calendar-time',
  [TransactionCategory.Transfer]: 'arrows-in-horizontal',
  [TransactionCategory.VendrixDeposit]: 'payout',
  [TransactionCategory.WireTransfer]: 'arrows-in-horizontal',
};

const categoryIconOf = withFallback(CATEGORY_ICONS, 'credit-card');

/** Returns the icon for a merchant category code, as card networks define them. */
export function getMccIcon(code: string | null | undefined): GlyphName | undefined {
  const number = Number.parseInt(code ?? '', 10);
  return (
    MCC_OVERRIDE_ICONS[number] ??
    MCC_RANGE_ICONS.find(([from, to]) => number >= from && number <= to)?.[2]
  );
}

export const getTransactionIcon = (
  category: TransactionCategory,
  merchantCategoryCode: string | null | undefined,
): GlyphName =>
  (category === TransactionCategory.CardPurchase && getMccIcon(merchantCategoryCode)) ||
  categoryIconOf(category);

const betweenPeople: readonly TransactionCategory[] = [
  TransactionCategory.Transfer,
  TransactionCategory.WireTransfer,
  TransactionCategory.Credit,
];

/** Shows the counterparty where that says more than the kind of transaction. */
export function getTransactionAvatarVariant(
  display: Transaction['display'],
  metadata: TransactionMetadata,
  domesticUSWiresEnabled = false,
) {
  const isFee =
    isWireTransferFee(metadata, display.direction) ||
    isWireTransferFeeReversal(metadata, display.direction);
  if (domesticUSWiresEnabled && isFee) return { icon: 'cash-dollar' as GlyphName };
  const name = display.counterpartyName?.trim();
  if (name && !isInternalTransfer(metadata) && betweenPeople.includes(display.category))
    return { name, entityType: 'person' as const };
  return { icon: getTransactionIcon(display.category, display.merchantCategoryCode) };
}
