import { useI18n } from '@ledgora/i18n';
import { useCallback } from 'react';
import { useDialog } from '#components/dialogs';
import { unsavedChangesStrings } from './strings';

interface Question {
  /** The changes were sent, and couldn't be reverted so far. */
  mayBeSaved?: boolean;
  onKeepEditing?: () => void;
  onDiscard?: () => void;
}

/** Asks before unsaved changes are discarded. The screen decides when. */
export function useUnsavedChangesAlert() {
  const [i18n] = useI18n(unsavedChangesStrings);
  const { showDialog, hideDialog } = useDialog();

  return useCallback(
    ({ mayBeSaved, onKeepEditing, onDiscard }: Question = {}) => {
      const state = mayBeSaved ? 'MaybeSaved' : '';
      // Hidden first: an open dialog keeps the screen open.
      const answer = (act?: () => void) => () => {
        hideDialog();
        act?.();
      };
      showDialog({
        title: i18n.translate(`UnsavedChangesAlert.title${state}`),
        body: i18n.translate(`UnsavedChangesAlert.message${state}`),
        actions: [
          {
            label: i18n.translate('UnsavedChangesAlert.keepEditing'),
            variant: 'tertiary',
            onPress: answer(onKeepEditing),
          },
          {
            label: i18n.translate('UnsavedChangesAlert.discard'),
            variant: 'destructive',
            onPress: answer(onDiscard),
          },
        ],
      });
    },
    [i18n, showDialog, hideDialog],
  );
}
