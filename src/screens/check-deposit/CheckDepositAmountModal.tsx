import { useI18n } from '@ledgora/i18n';
import { numberFormat, type TextInputInstance, useDeviceValue } from '@ledgora/platform';
import { useRef } from 'react';
import { MoveMoneyInputOverlay, useOverlayText } from '#components/input-overlay';
import { TextField } from '#components/text-field';
import {
  DEFAULT_CURRENT_AMOUNT,
  getAmountInputCeiling,
  hasPositiveAmount,
  normalizeAmountDraft,
  parseAmountInput,
} from '#components/transfers';
import { checkDepositAmountStrings } from './strings';

export interface CheckDepositAmountModalProps {
  /** The amount, with the phone's decimal separator. */
  amount: string;
  /**
   * The highest amount that the bank accepts. The user can type more, and then reads why it is too
   * much.
   */
  maxAmount?: number;
  visible: boolean;
  onClose: () => void;
  onSave: (amount: string) => void;
}

/** Lets the user type the check's amount. */
export function CheckDepositAmountModal({
  amount,
  maxAmount,
  visible,
  onClose,
  onSave,
}: CheckDepositAmountModalProps) {
  const [i18n] = useI18n(checkDepositAmountStrings);
  const format = useDeviceValue(numberFormat);
  const decimalSeparator = format.decimalSeparator || '.';
  const inputRef = useRef<TextInputInstance>(null);
  const normalize = (typed: string) =>
    normalizeAmountDraft(typed, decimalSeparator, format.groupingSeparator ?? ',');
  const text = useOverlayText(amount, visible, (text) =>
    hasPositiveAmount(normalize(text), decimalSeparator),
  );

  function type(typed: string) {
    const value = parseAmountInput(normalize(typed), decimalSeparator);
    if (value <= getAmountInputCeiling(maxAmount)) text.set(typed);
  }

  const label = i18n.translate('CheckDepositAmountModal.amountFieldLabel');
  const { symbol, prefixed } = i18n.getCurrencySymbol();
  return (
    <MoveMoneyInputOverlay
      visible={visible}
      title={i18n.translate('CheckDepositAmountModal.title')}
      closeLabel={i18n.translate('CheckDepositAmountModal.close')}
      saveLabel={i18n.translate('CheckDepositAmountModal.save')}
      {...text.overlayProps}
      inputRef={inputRef}
      onClose={onClose}
      onSave={() => onSave(normalize(text.get()))}
      backdropTestID="check-deposit-amount-backdrop"
      closeButtonTestID="check-deposit-amount-close"
      saveButtonTestID="check-deposit-amount-save"
      closeButtonTrackingName="CheckDepositAmountCloseButton"
      saveButtonTrackingName="CheckDepositAmountSaveButton"
    >
      {(field) => (
        <TextField
          {...field}
          testID="check-deposit-amount-input"
          label={label}
          placeholder={label}
          value={text.get() === DEFAULT_CURRENT_AMOUNT ? '' : text.get()}
          onChange={type}
          prefix={prefixed ? symbol : undefined}
          keyboardType="decimal-pad"
        />
      )}
    </MoveMoneyInputOverlay>
  );
}
