import { useCurrency, useI18n } from '@ledgora/i18n';
import { recipientFormStrings } from './strings';

/** The shortest form of a fee: "Free", "$10", "$2.50". */
export function useFeeText() {
  const [i18n] = useI18n(recipientFormStrings);
  const { formatMoney } = useCurrency();
  return (fee: { amount: string; currencyCode: string }) => {
    const amount = Number(fee.amount);
    if (amount === 0) return i18n.translate('free');
    return formatMoney(fee, Number.isInteger(amount) ? 0 : 2);
  };
}
