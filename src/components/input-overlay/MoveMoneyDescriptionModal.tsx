import { useI18n } from '@ledgora/i18n';
import type { TextInputInstance } from '@ledgora/platform';
import { useRef } from 'react';
import { TextField } from '#components/text-field';
import { MoveMoneyInputOverlay } from './MoveMoneyInputOverlay';
import { descriptionModalStrings } from './strings';
import { useOverlayText } from './useOverlayText';

interface MoveMoneyDescriptionModalProps {
  visible: boolean;
  description: string;
  onClose: () => void;
  /** Receives the text without the spaces around it. */
  onSave: (description: string) => void;
  confirmDiscard?: boolean;
  maxLength?: number;
  /** What the whole text has to match. */
  validDescriptionRegex?: RegExp;
}

/** Edits the description of a payment. */
export function MoveMoneyDescriptionModal({
  visible,
  description,
  onClose,
  onSave,
  confirmDiscard = false,
  maxLength = 10,
  validDescriptionRegex,
}: MoveMoneyDescriptionModalProps) {
  const [i18n] = useI18n(descriptionModalStrings);
  const inputRef = useRef<TextInputInstance>(null);
  const text = useOverlayText(
    description.slice(0, maxLength),
    visible,
    (text) => text === '' || validDescriptionRegex?.test(text) !== false,
  );
  const label = i18n.translate('MoveMoneyDescriptionModal.descriptionFieldLabel');

  return (
    <MoveMoneyInputOverlay
      visible={visible}
      title={i18n.translate('MoveMoneyDescriptionModal.title')}
      closeLabel={i18n.translate('MoveMoneyDescriptionModal.close')}
      saveLabel={i18n.translate('MoveMoneyDescriptionModal.save')}
      {...text.overlayProps}
      confirmDiscard={confirmDiscard}
      inputRef={inputRef}
      onClose={onClose}
      onSave={() => onSave(text.get().trim())}
      backdropTestID="move-money-description-backdrop"
      closeButtonTestID="move-money-description-close"
      saveButtonTestID="move-money-description-save"
      closeButtonTrackingName="MoveMoneyDescriptionCloseButton"
      saveButtonTrackingName="MoveMoneyDescriptionSaveButton"
    >
      {(field) => (
        <TextField
          {...field}
          testID="move-money-description-input"
          label={label}
          placeholder={label}
          value={text.get()}
          onChange={(typed) => text.set(typed.slice(0, maxLength))}
          error={
            text.isInvalid
              ? i18n.translate('MoveMoneyDescriptionModal.specialCharacterError')
              : undefined
          }
          suffix={`${text.get().length}/${maxLength}`}
          maxLength={maxLength}
        />
      )}
    </MoveMoneyInputOverlay>
  );
}
