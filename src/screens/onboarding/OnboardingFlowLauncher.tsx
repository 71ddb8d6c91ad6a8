import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Button } from '#components/button';
import { onboardingFlowLauncherStrings } from './strings';

/** Opens the steps of onboarding, for developers. */
export function OnboardingFlowLauncher() {
  const [i18n] = useI18n(onboardingFlowLauncherStrings);
  const navigation = useNavigation();

  return (
    <Box gap="300" paddingHorizontal="400">
      <Button
        emphasis="high"
        testID="onboarding-existing-business-flow-button"
        trackingName="NowScreenOnboardingExistingBusinessButton"
        onPress={() => navigation.navigate('OnboardingLegalEntitySelector')}
      >
        {i18n.translate('OnboardingFlowLauncher.existingBusinessFlow')}
      </Button>
      <Button
        emphasis="medium"
        testID="onboarding-new-business-flow-button"
        trackingName="NowScreenOnboardingNewBusinessButton"
        onPress={() => navigation.navigate('OnboardingBusinessTypeSelector')}
      >
        {i18n.translate('OnboardingFlowLauncher.newBusinessFlow')}
      </Button>
      <Button
        emphasis="medium"
        testID="onboarding-resume-existing-onboarding-button"
        trackingName="NowScreenOnboardingResumeExistingOnboardingButton"
        onPress={() =>
          navigation.navigate('OnboardingAboutYou', { businessType: 'soleProprietor' })
        }
      >
        {i18n.translate('OnboardingFlowLauncher.resumeExistingOnboarding')}
      </Button>
    </Box>
  );
}
