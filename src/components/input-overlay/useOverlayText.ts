import { useState } from 'react';
import { useFields } from '#components/fields';

/**
 * The text that is typed into a `MoveMoneyInputOverlay`. Each time that opens, it starts with the saved text, not with
 * what was typed before and discarded.
 */
export function useOverlayText(
  saved: string,
  visible: boolean,
  isValid: (text: string) => boolean,
) {
  const fields = useFields({ text: saved }, ({ text }) => ({
    text: isValid(text) ? undefined : 'invalid',
  }));
  const [opened, setOpened] = useState({ visible, saved });
  if (opened.visible !== visible || opened.saved !== saved) {
    setOpened({ visible, saved });
    if (visible) fields.reset({ text: saved });
  }
  return {
    /** The newest text, also before it is drawn. */
    get: () => fields.values.text,
    set: (text: string) => fields.change({ text }),
    isInvalid: fields.isInvalid,
    overlayProps: {
      canSave: () => fields.hasChanges && !fields.isInvalid,
      hasUnsavedChanges: fields.hasChanges,
      onDiscardChanges: () => fields.change({ text: saved }),
    },
  };
}
