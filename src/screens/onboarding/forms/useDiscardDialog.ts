import { useI18n } from '@ledgora/i18n';
import { useDialog } from '#components/dialogs';
import { addBusinessOwnerStrings } from './strings';

/** Asks for confirmation before the details of an owner are discarded. */
export function useDiscardDialog(onDiscard: () => void) {
  const [i18n] = useI18n(addBusinessOwnerStrings);
  const { showDialog, hideDialog } = useDialog();
  return () =>
    showDialog({
      title: i18n.translate('discardDialog.title'),
      body: i18n.translate('discardDialog.body'),
      actions: [
        {
          label: i18n.translate('discardDialog.keepGoing'),
          variant: 'tertiary',
          trackingName: 'OnboardingAddBusinessOwnerKeepGoingButton',
          onPress: hideDialog,
        },
        {
          label: i18n.translate('discardDialog.exitAndDiscard'),
          variant: 'destructive',
          trackingName: 'OnboardingAddBusinessOwnerExitAndDiscardButton',
          onPress() {
            // Hidden first, since an open dialog keeps the sheet open.
            hideDialog();
            onDiscard();
          },
        },
      ],
    });
}
