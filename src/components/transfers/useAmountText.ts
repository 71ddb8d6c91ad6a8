import { useState } from 'react';
import { DEFAULT_CURRENT_AMOUNT } from './amountInput';

/**
 * The amount that is being typed, with the phone's decimal separator. Kept with a point: it stays the
 * same amount when the phone's number format changes meanwhile.
 */
export function useAmountText(separator: string) {
  const [amount, setAmount] = useState(DEFAULT_CURRENT_AMOUNT);
  const show = (kept: string) => kept.replace('.', separator);
  return [
    show(amount),
    /** A function gets the latest text: two keys may be pressed before anything is drawn. */
    (typed: string | ((text: string) => string)) =>
      setAmount((kept) =>
        (typeof typed === 'string' ? typed : typed(show(kept))).replace(separator, '.'),
      ),
  ] as const;
}
