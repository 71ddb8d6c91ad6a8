import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { Button } from '#components/button';
import { useDialog } from '#components/dialogs';
import { FormScroll } from '#components/form-scroll';
import { Icon } from '#components/icons';
import { SheetScreen } from '#components/screen';
import type { ScreenProps } from '#core/navigation';
import { onboardingStrings } from '../strings';
import { createLocalBusinessOwner } from './businessOwner';
import { addressRows, FormSection } from './FormSection';
import {
  type FieldId,
  getOnboardingScreenConfig,
  resolveOnboardingConfigContext,
} from './onboardingConfig';
import { SectionToggle } from './SectionToggle';
import { addBusinessOwnerStrings } from './strings';
import { useOnboardingForm } from './useOnboardingForm';

const config = getOnboardingScreenConfig(
  resolveOnboardingConfigContext({ businessType: 'registeredBusiness' }),
  'addBusinessOwner',
);

/** One more owner of a registered business. */
export function AddBusinessOwnerSheetScreen({
  navigation,
}: ScreenProps<'OnboardingAddBusinessOwner'>) {
  const [i18n] = useI18n(addBusinessOwnerStrings);
  const [shared] = useI18n(onboardingStrings);
  const { showDialog, hideDialog } = useDialog();
  const form = useOnboardingForm(config);
  const isDirty = Object.values(form.formData).some((text) => text.trim());
  const next = shared.translate('next');
  const { height } = useDeviceValue(windowSize);

  function close() {
    if (!isDirty) return navigation.goBack();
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
            // Hidden first: until then the sheet can't be left.
            hideDialog();
            navigation.goBack();
          },
        },
      ],
    });
  }

  /** Only the date of birth has rules that people can't guess. */
  function errorOf(id: FieldId) {
    const failure = id === 'dateOfBirth' ? form.failureOf(id) : undefined;
    return (
      failure && i18n.translate(`errors.${failure.errorCode}` as string, failure.interpolation)
    );
  }
  const section = { form, errorOf, trackingPrefix: 'OnboardingAddBusinessOwner' };

  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      onClose={close}
      trackingName="OnboardingAddBusinessOwnerDismiss"
    >
      <FormScroll>
        <FormSection
          {...section}
          title={i18n.translate('basicsSection')}
          rows={[['firstName', 'lastName'], ['dateOfBirth'], ['phoneNumber'], ['email']]}
        />
        <FormSection {...section} title={i18n.translate('homeAddressSection')} rows={addressRows} />
        <FormSection
          {...section}
          title={i18n.translate('taxIdSection')}
          accessory={
            <>
              <Icon type="info" size="small" color="icon-secondary" fontScaling={false} />
              {/* It stays off: what it would change in the form isn't settled. */}
              <SectionToggle
                label={i18n.translate('outsideUs')}
                trackingName="OnboardingAddBusinessOwnerOutsideUsToggle"
                checked={false}
              />
            </>
          }
          rows={[['taxId']]}
        />
        <FormSection
          {...section}
          title={i18n.translate('roleSection')}
          rows={[['jobTitle'], ['equity']]}
        />
        <Button
          emphasis="high"
          accessibilityLabel={next}
          trackingName="OnboardingAddBusinessOwnerNextButton"
          disabled={!form.canContinue}
          onPress={() =>
            navigation.popTo('OnboardingBusinessOwners', {
              addedOwner: createLocalBusinessOwner(form.formData),
            })
          }
        >
          {next}
        </Button>
        {/* The sheet is laid out for its full height, of which a tenth is out of sight at first. */}
        <Box height={height / 10} />
      </FormScroll>
    </SheetScreen>
  );
}
