import { useI18n } from '@ledgora/i18n';
import { Icon } from '#components/icons';
import type { ScreenProps } from '#core/navigation';
import { FormSection } from './FormSection';
import { OnboardingProgressStepLayout } from './OnboardingProgressStepLayout';
import { getOnboardingScreenConfig, resolveOnboardingConfigContext } from './onboardingConfig';
import { PersonSections } from './PersonSections';
import { aboutYouStrings, onboardingFieldStrings } from './strings';
import { useFieldErrors, useOnboardingForm } from './useOnboardingForm';

/** The form about the user who opens the account. */
export function AboutYouScreen({ navigation, route }: ScreenProps<'OnboardingAboutYou'>) {
  const [i18n] = useI18n(aboutYouStrings);
  const [fields] = useI18n(onboardingFieldStrings);
  const context = resolveOnboardingConfigContext(route.params);
  const form = useOnboardingForm(getOnboardingScreenConfig(context, 'aboutYou'));
  const section = { form, errorOf: useFieldErrors(form), trackingPrefix: 'OnboardingAboutYou' };
  const { businessType } = context;

  return (
    <OnboardingProgressStepLayout
      currentStep="aboutYou"
      title={i18n.translate('title')}
      trackingName="OnboardingAboutYouNextButton"
      canContinue={form.canContinue}
      onNext={() => navigation.navigate('OnboardingAboutYourBusiness', { businessType })}
    >
      <PersonSections {...section} />
      <FormSection
        {...section}
        title={fields.translate('taxIdSection')}
        accessory={<Icon type="info" size="small" color="icon-secondary" fontScaling={false} />}
        rows={[['taxId']]}
        helperTexts={{ taxId: i18n.translate('taxIdHelperText') }}
      />
      <FormSection {...section} title={i18n.translate('jobTitleSection')} rows={[['jobTitle']]} />
    </OnboardingProgressStepLayout>
  );
}
