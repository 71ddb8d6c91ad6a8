import { useI18n } from '@ledgora/i18n';
import { useCallback } from 'react';
import { useDialog } from '#components/dialogs';
import { unsavedChangesStrings } from './strings';

interface Question {
  /** They were sent, and couldn't be undone so far. */
  mayBeSaved?: boolean;
  onKeepEditing?: () => void;
  onDiscard?: () => void;
}

/** Asks before edits are thrown away. When to ask is for the screen to say. */
export function useUnsavedChangesAlert() {
  const [i18n] = useI18n(unsavedChangesStrings);
  const { showDialog, hideDialog } = useDialog();

  return useCallback(
    ({ mayBeSaved, onKeepEditing, onDiscard }: Question = {}) => {
      const state = mayBeSaved ? 'MaybeSaved' : '';
      // Hidden first: until then the screen can't be left.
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
