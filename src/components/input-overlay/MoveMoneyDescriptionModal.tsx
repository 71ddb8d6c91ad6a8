import { useI18n } from '@ledgora/i18n';
import type { TextInputInstance } from '@ledgora/platform';
import { useRef, useState } from 'react';
import { TextField } from '#components/text-field';
import { MoveMoneyInputOverlay } from './MoveMoneyInputOverlay';
import { descriptionModalStrings } from './strings';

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
  const initial = description.slice(0, maxLength);
  const [text, setText] = useState(initial);
  // Each time it opens, it starts with the saved text, not with a discarded one.
  const [opened, setOpened] = useState({ visible, initial });
  if (opened.visible !== visible || opened.initial !== initial) {
    setOpened({ visible, initial });
    if (visible) setText(initial);
  }

  const isInvalid = text !== '' && validDescriptionRegex?.test(text) === false;
  const hasUnsavedChanges = text !== initial;
  const canSave = hasUnsavedChanges && !isInvalid;
  const label = i18n.translate('MoveMoneyDescriptionModal.descriptionFieldLabel');

  return (
    <MoveMoneyInputOverlay
      visible={visible}
      title={i18n.translate('MoveMoneyDescriptionModal.title')}
      closeLabel={i18n.translate('MoveMoneyDescriptionModal.close')}
      saveLabel={i18n.translate('MoveMoneyDescriptionModal.save')}
      canSave={canSave}
      confirmDiscard={confirmDiscard}
      hasUnsavedChanges={hasUnsavedChanges}
      inputRef={inputRef}
      onClose={onClose}
      onDiscardChanges={() => setText(initial)}
      onSave={() => onSave(text.trim())}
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
          value={text}
          onChange={(typed) => setText(typed.slice(0, maxLength))}
          error={
            isInvalid
              ? i18n.translate('MoveMoneyDescriptionModal.specialCharacterError')
              : undefined
          }
          suffix={`${text.length}/${maxLength}`}
          maxLength={maxLength}
        />
      )}
    </MoveMoneyInputOverlay>
  );
}
