import { useI18n } from '@ledgora/i18n';
import { useCallback } from 'react';
import { useDialog } from '#components/dialogs';
import { identityStrings } from '../strings';

interface Answers {
  onCancel(): void;
  onTryAgain(): Promise<unknown>;
}

/** For a login in a step-up that was for another account than the signed-in one. */
export function useEmailMismatchHandler() {
  const [i18n] = useI18n(identityStrings);
  const { showDialog, hideDialog } = useDialog();
  const showEmailMismatchAlert = useCallback(
    ({ onCancel, onTryAgain }: Answers) =>
      showDialog({
        title: i18n.translate('emailMismatchAlert.title'),
        body: i18n.translate('emailMismatchAlert.message'),
        actions: [
          {
            label: i18n.translate('emailMismatchAlert.cancelButton'),
            variant: 'tertiary',
            onPress() {
              hideDialog();
              onCancel();
            },
          },
          {
            label: i18n.translate('emailMismatchAlert.tryAgainButton'),
            variant: 'primary',
            onPress() {
              hideDialog();
              onTryAgain().catch(() => {});
            },
          },
        ],
      }),
    [i18n, showDialog, hideDialog],
  );
  return { showEmailMismatchAlert };
}
