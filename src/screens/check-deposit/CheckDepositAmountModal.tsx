import { useI18n } from '@ledgora/i18n';
import { numberFormat, type TextInputInstance, useDeviceValue } from '@ledgora/platform';
import { useRef, useState } from 'react';
import { MoveMoneyInputOverlay } from '#components/input-overlay';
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
  const [text, setText] = useState(amount);
  // Each time it opens, it starts with the saved amount, not with what was typed before and
  // discarded.
  const [opened, setOpened] = useState({ visible, amount });
  if (opened.visible !== visible || opened.amount !== amount) {
    setOpened({ visible, amount });
    if (visible) setText(amount);
  }

  const normalize = (typed: string) =>
    normalizeAmountDraft(typed, decimalSeparator, format.groupingSeparator ?? ',');
  const canSave = text !== amount && hasPositiveAmount(normalize(text), decimalSeparator);

  function type(typed: string) {
    const value = parseAmountInput(normalize(typed), decimalSeparator);
    if (value <= getAmountInputCeiling(maxAmount)) setText(typed);
  }

  const label = i18n.translate('CheckDepositAmountModal.amountFieldLabel');
  const { symbol, prefixed } = i18n.getCurrencySymbol();
  return (
    <MoveMoneyInputOverlay
      visible={visible}
      title={i18n.translate('CheckDepositAmountModal.title')}
      closeLabel={i18n.translate('CheckDepositAmountModal.close')}
      saveLabel={i18n.translate('CheckDepositAmountModal.save')}
      canSave={canSave}
      inputRef={inputRef}
      onClose={onClose}
      onSave={() => onSave(normalize(text))}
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
          value={text === DEFAULT_CURRENT_AMOUNT ? '' : text}
          onChange={type}
          prefix={prefixed ? symbol : undefined}
          keyboardType="decimal-pad"
        />
      )}
    </MoveMoneyInputOverlay>
  );
}
