import { useCurrency, useI18n } from '@ledgora/i18n';
import { recipientFormStrings } from './strings';

/** The shortest form of a fee: "Free", "$10", "$2.50". */
export function useFeeText() {
  const [i18n] = useI18n(recipientFormStrings);
  const { formatCurrency } = useCurrency();
  return ({ amount, currencyCode }: { amount: string; currencyCode: string }) => {
    const fee = Number(amount);
    if (fee === 0) return i18n.translate('free');
    return formatCurrency({
      value: amount,
      currency: currencyCode,
      form: 'short',
      precision: Number.isInteger(fee) ? 0 : 2,
    });
  };
}
