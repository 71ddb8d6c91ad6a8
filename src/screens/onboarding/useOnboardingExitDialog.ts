import { useI18n } from '@ledgora/i18n';
import { useDialog } from '#components/dialogs';
import { onboardingStrings } from './strings';

/**
 * Asks for confirmation when the user closes a step. Saving isn't built yet, so only "Keep going"
 * does something.
 */
export function useOnboardingExitDialog() {
  const [i18n] = useI18n(onboardingStrings);
  const { showDialog, hideDialog } = useDialog();
  return () =>
    showDialog({
      title: i18n.translate('OnboardingExitDialog.title'),
      body: i18n.translate('OnboardingExitDialog.body'),
      layout: 'vertical',
      actions: [
        {
          label: i18n.translate('OnboardingExitDialog.saveAndExit'),
          variant: 'primary',
          trackingName: 'OnboardingExitDialogSaveAndExitButton',
          onPress() {},
        },
        {
          label: i18n.translate('OnboardingExitDialog.keepGoing'),
          variant: 'tertiary',
          trackingName: 'OnboardingExitDialogKeepGoingButton',
          onPress: hideDialog,
        },
      ],
    });
}
