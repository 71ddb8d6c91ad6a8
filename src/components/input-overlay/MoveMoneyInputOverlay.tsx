import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { TextInputInstance } from '@ledgora/platform';
import type { ComponentProps, ReactNode, RefObject } from 'react';
import { IconButton } from '#components/icons';
import { HeaderTitle, ScreenHeader } from '#components/screen';
import type { TextField } from '#components/text-field';
import { useUnsavedChangesAlert } from '#components/unsaved-changes';
import { MoveMoneyOverlayModal } from './MoveMoneyOverlayModal';

/** A field that gets the focus at once, and whose return key saves. */
type OverlayField = Pick<
  ComponentProps<typeof TextField>,
  | 'autoFocus'
  | 'hideLabel'
  | 'inputRef'
  | 'returnKeyType'
  | 'enablesReturnKeyAutomatically'
  | 'submitBehavior'
  | 'onSubmitEditing'
>;

interface MoveMoneyInputOverlayProps {
  visible: boolean;
  title: string;
  closeLabel: string;
  saveLabel: string;
  /** Also asked when the user saves: the last key may not be drawn yet. */
  canSave: () => boolean;
  /** Asks before unsaved changes are thrown away. */
  confirmDiscard?: boolean;
  hasUnsavedChanges?: boolean;
  inputRef: RefObject<TextInputInstance | null>;
  onClose: () => void;
  onDiscardChanges?: () => void;
  onSave: () => void;
  /** Draws the text field, which takes these properties. */
  children: (field: OverlayField) => ReactNode;
  backdropTestID?: string;
  closeButtonTestID?: string;
  saveButtonTestID?: string;
  closeButtonTrackingName: string;
  saveButtonTrackingName: string;
}

/** Edits one short text or amount of a form. */
export function MoveMoneyInputOverlay({
  visible,
  title,
  closeLabel,
  saveLabel,
  canSave,
  confirmDiscard = false,
  hasUnsavedChanges = false,
  inputRef,
  onClose,
  onDiscardChanges,
  onSave,
  children,
  backdropTestID,
  closeButtonTestID,
  saveButtonTestID,
  closeButtonTrackingName,
  saveButtonTrackingName,
}: MoveMoneyInputOverlayProps) {
  const { effectStyles } = useValtrioTheme();
  const askAboutChanges = useUnsavedChangesAlert();

  function close() {
    if (!confirmDiscard || !hasUnsavedChanges) return onClose();
    askAboutChanges({
      onKeepEditing: () => inputRef.current?.focus(),
      onDiscard() {
        onDiscardChanges?.();
        onClose();
      },
    });
  }
  function save() {
    if (!canSave()) return;
    inputRef.current?.blur();
    onSave();
    onClose();
  }

  return (
    <MoveMoneyOverlayModal
      visible={visible}
      label={title}
      onClose={close}
      backdropAccessibilityLabel={closeLabel}
      backdropTestID={backdropTestID}
    >
      <Box
        borderRadius="rounded-lg"
        backgroundColor="surface-elevated-on-scrim"
        style={effectStyles['shadow-large']}
      >
        <ScreenHeader
          sheet
          left={
            <IconButton
              type="cross"
              emphasis="secondary"
              accessibilityLabel={closeLabel}
              testID={closeButtonTestID}
              trackingName={closeButtonTrackingName}
              onPress={close}
            />
          }
          middle={<HeaderTitle>{title}</HeaderTitle>}
          right={
            <IconButton
              type="checkmark"
              emphasis="primary"
              accessibilityLabel={saveLabel}
              testID={saveButtonTestID}
              trackingName={saveButtonTrackingName}
              disabled={!canSave()}
              onPress={save}
            />
          }
        />
        <Box padding="400">
          {children({
            autoFocus: true,
            hideLabel: true,
            inputRef,
            returnKeyType: 'done',
            enablesReturnKeyAutomatically: true,
            submitBehavior: 'submit',
            onSubmitEditing: save,
          })}
        </Box>
      </Box>
    </MoveMoneyOverlayModal>
  );
}
