import { defineStrings } from '@ledgora/i18n';

/** The texts of the frames around the steps. */
export const onboardingStrings = defineStrings('OnboardingProgressStepLayout_j3omyj', {
  back: 'Back',
  close: 'Close',
  next: 'Next',
  OnboardingExitDialog: {
    title: 'Before you go',
    body: 'You can save and come back anytime',
    saveAndExit: 'Save and exit',
    keepGoing: 'Keep going',
  },
});

export const onboardingFlowLauncherStrings = defineStrings('OnboardingFlowLauncher_1063jta', {
  OnboardingFlowLauncher: {
    existingBusinessFlow: '[DEV] Existing business flow',
    newBusinessFlow: '[DEV] New business flow',
    resumeExistingOnboarding: '[DEV] Resume existing onboarding',
  },
});
