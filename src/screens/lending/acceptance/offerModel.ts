import type { useNormalizeNumber } from '@ledgora/design-kit';
import type { FundaraLineOfferFragment } from '#api';
import { CountryCode, CurrencyCode, ToravelAccountStatus } from '#core/schema';

/** An offer that can be shown. Numbers are kept as the text that the server sent. */
export interface FundaraOfferModel {
  limit: { amount: string; currencyCode: typeof CurrencyCode.Usd };
  /** The monthly cost of borrowing as a fraction: "0.0145" is 1.45 %. */
  monthlyAprRate: string;
  /** The lowest and highest share of the sales that goes into repayment, as fractions. */
  remittanceRate: { min: string; max: string };
  disclosure: { countryCode: CountryCode; loanPartner: string };
}

export const isFundaraProposalAccount = (
  account: { status: ToravelAccountStatus } | null | undefined,
): boolean => account?.status === ToravelAccountStatus.Proposal;

export const getFundaraLineOffer = ({
  id,
  countryCode,
  lendingPartners,
  limit,
  price,
  remittanceRate,
}: FundaraLineOfferFragment): FundaraLineOfferFragment => ({
  id,
  countryCode,
  lendingPartners,
  limit,
  price,
  remittanceRate,
});

const DECIMAL = /^(0|[1-9]\d*)(\.\d+)?$/;

/** Accepts plain numbers only, so that no offer is shown with a misread amount. */
export function parseDecimal(text: string | null | undefined): number | undefined {
  const value = text && DECIMAL.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? value : undefined;
}

/** Returns undefined for an offer that this app can't show. */
export function mapFundaraOffer(
  offer: FundaraLineOfferFragment | null | undefined,
): FundaraOfferModel | undefined {
  const { limit, price, remittanceRate, countryCode } = offer ?? {};
  const loanPartner = offer?.lendingPartners?.loan?.trim();
  const [min, max] = [parseDecimal(remittanceRate?.min), parseDecimal(remittanceRate?.max)];
  // `currentRate` is the yearly rate if there is a monthly one, too.
  const monthlyAprRate = price?.apr?.monthlyCurrentRate || price?.apr?.currentRate;
  const isSound =
    (parseDecimal(limit?.amount) ?? 0) > 0 &&
    limit?.currencyCode === CurrencyCode.Usd &&
    min !== undefined &&
    max !== undefined &&
    min <= max &&
    max <= 1 &&
    (parseDecimal(monthlyAprRate) ?? 0) > 0 &&
    countryCode === CountryCode.Us &&
    loanPartner?.toLowerCase() === 'webbank';
  if (!isSound || !monthlyAprRate || !remittanceRate?.min || !remittanceRate.max) return undefined;
  return {
    limit: { amount: limit.amount, currencyCode: CurrencyCode.Usd },
    monthlyAprRate,
    remittanceRate: { min: remittanceRate.min, max: remittanceRate.max },
    disclosure: { countryCode, loanPartner },
  };
}

interface RepaymentRateRange extends ReturnType<typeof useNormalizeNumber> {
  minRate: number;
  maxRate: number;
}

/**
 * Formats the values for "{min}–{max} of daily sales". A trailing percent sign is written only
 * once.
 */
export function formatRepaymentRateRangeValues({
  minRate,
  maxRate,
  formatNumber,
  formatPercentage,
}: RepaymentRateRange) {
  const digits = { maximumFractionDigits: 1 };
  const [min, max] = [minRate, maxRate].map((rate) => {
    const percent = formatPercentage(rate, digits);
    const bare = formatNumber(rate * 100, digits);
    return { percent, bare, hasSignBehind: percent.startsWith(bare) };
  }) as [Written, Written];
  const isOnce = min.hasSignBehind && max.hasSignBehind;
  return { min: isOnce ? min.bare : min.percent, max: max.percent };
}
interface Written {
  percent: string;
  bare: string;
  hasSignBehind: boolean;
}
