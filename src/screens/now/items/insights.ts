import type { GlyphName } from '@ledgora/design-kit';
import { useCurrency } from '@ledgora/i18n';
import { type CurrencyCode, type TransactionInsightCategory, withFallback } from '#core/schema';

const INSIGHTS_DECIMAL_THRESHOLD = 1000;

/** From this amount on, cents only take up room. */
export const insightsAmountPrecision = (amount: string): 0 | 2 =>
  Math.abs(Number(amount)) >= INSIGHTS_DECIMAL_THRESHOLD ? 0 : 2;

export interface Money {
  amount: string;
  currencyCode: CurrencyCode;
}

export function useFormatAmount() {
  const { formatMoney } = useCurrency();
  return (money: Money) => formatMoney(money, insightsAmountPrecision(money.amount));
}

const categoryIcons: Partial<Record<TransactionInsightCategory, GlyphName>> = {
  PAYOUTS: 'payout',
  VENDRIX_DEPOSIT: 'payout',
  CHECK_DEPOSIT: 'payout',
  TRANSFERS: 'arrows-in-horizontal',
  TRANSFER: 'arrows-in-horizontal',
  PAYOUT_TRANSFER: 'arrows-in-horizontal',
  RETURNED_TRANSFER: 'arrows-in-horizontal',
  REWARDS: 'reward',
  REWARD: 'reward',
  INVENTORY: 'type',
  AGRICULTURE: 'type',
  FOOD: 'food',
  SOFTWARE: 'button',
  DIGITAL_GOODS: 'button',
  IT_SERVICES: 'button',
  TRANSPORTATION: 'delivery',
  TRAVEL: 'airplane',
  UTILITIES: 'lightbulb',
  TELECOMMUNICATION: 'lightbulb',
  SERVICES: 'tools',
  PROFESSIONAL_SERVICES: 'tools',
  CONTRACTING: 'tools',
  TAXES: 'tax',
  TAX_PAYMENTS: 'tax',
  GOVERNMENT_SERVICES: 'tax',
  SALES_TAX_TRANSFER: 'tax',
  ATM_WITHDRAWAL: 'atm-withdrawal',
  CASH: 'atm-withdrawal',
  CASH_DEPOSIT: 'atm-withdrawal',
};

export const getCategoryIcon = withFallback<GlyphName, GlyphName>(categoryIcons, 'list');
