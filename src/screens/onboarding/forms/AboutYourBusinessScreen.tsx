import { useI18n } from '@ledgora/i18n';
import type { ScreenProps } from '#core/navigation';
import { addressRows, FormSection } from './FormSection';
import { OnboardingProgressStepLayout } from './OnboardingProgressStepLayout';
import { getOnboardingScreenConfig, resolveOnboardingConfigContext } from './onboardingConfig';
import { SectionToggle } from './SectionToggle';
import { aboutYourBusinessStrings } from './strings';
import { useFieldErrors, useOnboardingForm } from './useOnboardingForm';

/** The form about the business's registration and address. */
export function AboutYourBusinessScreen({
  navigation,
  route: { params },
}: ScreenProps<'OnboardingAboutYourBusiness'>) {
  const [i18n] = useI18n(aboutYourBusinessStrings);
  const context = resolveOnboardingConfigContext(params);
  const form = useOnboardingForm(getOnboardingScreenConfig(context, 'aboutYourBusiness'));
  const section = {
    form,
    errorOf: useFieldErrors(form),
    trackingPrefix: 'OnboardingAboutYourBusiness',
  };

  return (
    <OnboardingProgressStepLayout
      currentStep="aboutYourBusiness"
      title={i18n.translate(params.businessType === 'nonprofit' ? 'nonprofitTitle' : 'title')}
      trackingName="OnboardingAboutYourBusinessNextButton"
      canContinue={form.canContinue}
      onNext={() => navigation.navigate('OnboardingBusinessOfferings', params)}
    >
      <FormSection
        {...section}
        title={i18n.translate('registrationSection')}
        rows={[['registeredBusinessName'], ['businessAlias'], ['ein'], ['phoneNumber']]}
        helperTexts={{ businessAlias: i18n.translate('businessAliasHelperText') }}
      />
      <FormSection
        {...section}
        title={i18n.translate('businessAddressSection')}
        accessory={
          // Always off, since this step doesn't know the home address.
          <SectionToggle label={i18n.translate('sameAsHome')} checked={false} disableTracking />
        }
        rows={addressRows}
      />
    </OnboardingProgressStepLayout>
  );
}
