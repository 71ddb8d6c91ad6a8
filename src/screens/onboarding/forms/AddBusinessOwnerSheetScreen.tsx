import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { Button } from '#components/button';
import { FormScroll } from '#components/form-scroll';
import { Icon } from '#components/icons';
import { SheetScreen } from '#components/screen';
import type { ScreenProps } from '#core/navigation';
import { createLocalBusinessOwner } from './businessOwner';
import { FormSection } from './FormSection';
import {
  type FieldId,
  getOnboardingScreenConfig,
  resolveOnboardingConfigContext,
} from './onboardingConfig';
import { PersonSections } from './PersonSections';
import { SectionToggle } from './SectionToggle';
import { addBusinessOwnerStrings, onboardingFieldStrings } from './strings';
import { useDiscardDialog } from './useDiscardDialog';
import { useOnboardingForm } from './useOnboardingForm';

const config = getOnboardingScreenConfig(
  resolveOnboardingConfigContext({ businessType: 'registeredBusiness' }),
  'addBusinessOwner',
);

/** The form for another owner of a registered business. */
export function AddBusinessOwnerSheetScreen({
  navigation,
}: ScreenProps<'OnboardingAddBusinessOwner'>) {
  const [i18n] = useI18n(addBusinessOwnerStrings);
  const [fields] = useI18n(onboardingFieldStrings);
  const showDiscardDialog = useDiscardDialog(navigation.goBack);
  const form = useOnboardingForm(config);
  const isDirty = Object.values(form.formData).some((text) => text.trim());
  const { height } = useDeviceValue(windowSize);

  /** Only the date of birth has rules that need an explanation. */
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
      onClose={isDirty ? showDiscardDialog : navigation.goBack}
      trackingName="OnboardingAddBusinessOwnerDismiss"
    >
      <FormScroll>
        <PersonSections {...section} />
        <FormSection
          {...section}
          title={fields.translate('taxIdSection')}
          accessory={
            <>
              <Icon type="info" size="small" color="icon-secondary" fontScaling={false} />
              {/* Always off, since its effect on the form isn't decided yet. */}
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
          trackingName="OnboardingAddBusinessOwnerNextButton"
          disabled={!form.canContinue}
          onPress={() =>
            navigation.popTo('OnboardingBusinessOwners', {
              addedOwner: createLocalBusinessOwner(form.formData),
            })
          }
        >
          {i18n.translate('next')}
        </Button>
        {/* A tenth of the sheet's full height is out of sight at first. */}
        <Box height={height / 10} />
      </FormScroll>
    </SheetScreen>
  );
}
