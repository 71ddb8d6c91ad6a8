import { DEFAULT_DECIMAL_PLACES, useI18n } from '@ledgora/i18n';
import { numberFormat, useDeviceValue } from '@ledgora/platform';
import { useRef } from 'react';
import { TextField, type TextFieldProps } from './TextField';
import { typedAmount } from './typedAmount';

export interface CurrencyFieldProps
  extends Omit<TextFieldProps, 'keyboardType' | 'multiline' | 'prefix' | 'suffix'> {
  /** A decimal text such as "1234.5", whatever the phone's separator is. */
  value: string;
  decimalPlaces?: number;
}

/** A field for an amount in the app's currency. It takes nothing else. */
export function CurrencyField({
  value,
  onChange,
  decimalPlaces = DEFAULT_DECIMAL_PLACES,
  ...field
}: CurrencyFieldProps) {
  const [i18n] = useI18n();
  const format = useDeviceValue(numberFormat);
  const { decimalSeparator = '.' } = format;
  /**
   * The amount, if its last separator was typed as a thousands separator but is shown as a decimal
   * one.
   */
  const grouped = useRef<string>(undefined);
  const shown = value.replace('.', decimalSeparator);
  const { symbol, prefixed } = i18n.getCurrencySymbol();
  return (
    <TextField
      {...field}
      {...(prefixed ? { prefix: symbol } : { suffix: symbol })}
      keyboardType="decimal-pad"
      value={shown}
      onChange={(text) => {
        // Only counts while the user goes on typing: a pasted text has its own separators.
        const isTypedOn = text.slice(0, -1) === shown || text === shown.slice(0, -1);
        const wasGrouped = isTypedOn && value === grouped.current;
        const typed = typedAmount(text, decimalPlaces, format, wasGrouped);
        if (!typed) return;
        grouped.current = typed.isGrouped ? typed.amount : undefined;
        onChange?.(typed.amount);
      }}
    />
  );
}
