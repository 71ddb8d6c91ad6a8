import { useState } from 'react';
import { DEFAULT_CURRENT_AMOUNT } from './amountInput';

/**
 * The typed amount, with the phone's decimal separator. The state has a point instead, so that the
 * amount stays the same when the phone's number format changes.
 */
export function useAmountText(separator: string) {
  const [amount, setAmount] = useState(DEFAULT_CURRENT_AMOUNT);
  const show = (kept: string) => kept.replace('.', separator);
  return [
    show(amount),
    /** A function gets the latest text, since two keys may be pressed before the next render. */
    (typed: string | ((text: string) => string)) =>
      setAmount((kept) =>
        (typeof typed === 'string' ? typed : typed(show(kept))).replace(separator, '.'),
      ),
  ] as const;
}
