import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Button } from '#components/button';
import { onboardingFlowLauncherStrings } from './strings';

/** Opens the steps of onboarding, for developers. */
export function OnboardingFlowLauncher() {
  const [i18n] = useI18n(onboardingFlowLauncherStrings);
  const navigation = useNavigation();
  const existingBusiness = i18n.translate('OnboardingFlowLauncher.existingBusinessFlow');
  const newBusiness = i18n.translate('OnboardingFlowLauncher.newBusinessFlow');
  const resume = i18n.translate('OnboardingFlowLauncher.resumeExistingOnboarding');

  return (
    <Box gap="300" paddingHorizontal="400">
      <Button
        emphasis="high"
        accessibilityLabel={existingBusiness}
        testID="onboarding-existing-business-flow-button"
        trackingName="NowScreenOnboardingExistingBusinessButton"
        onPress={() => navigation.navigate('OnboardingLegalEntitySelector')}
      >
        {existingBusiness}
      </Button>
      <Button
        emphasis="medium"
        accessibilityLabel={newBusiness}
        testID="onboarding-new-business-flow-button"
        trackingName="NowScreenOnboardingNewBusinessButton"
        onPress={() => navigation.navigate('OnboardingBusinessTypeSelector')}
      >
        {newBusiness}
      </Button>
      <Button
        emphasis="medium"
        accessibilityLabel={resume}
        testID="onboarding-resume-existing-onboarding-button"
        trackingName="NowScreenOnboardingResumeExistingOnboardingButton"
        onPress={() =>
          navigation.navigate('OnboardingAboutYou', { businessType: 'soleProprietor' })
        }
      >
        {resume}
      </Button>
    </Box>
  );
}
