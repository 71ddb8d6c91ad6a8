import { useState } from 'react';
import { DEFAULT_CURRENT_AMOUNT } from './amountInput';

/**
 * The amount that is being typed, with the phone's decimal separator. Kept with a point: it stays the
 * same amount when the phone's number format changes meanwhile.
 */
export function useAmountText(separator: string) {
  const [amount, setAmount] = useState(DEFAULT_CURRENT_AMOUNT);
  return [
    amount.replace('.', separator),
    (typed: string) => setAmount(typed.replace(separator, '.')),
  ] as const;
}
