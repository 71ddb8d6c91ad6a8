/*
 * Draws the frame that the four steps with a progress bar share, with the caller's form in the
 * middle. The current step picks a row of `segments`, and each number in it becomes one bar of
 * equal width. The title heads the form and also names the stage. The note and the button sit in a
 * box of their own, pushed to the bottom when the form is shorter than the screen.
 */
import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Button } from '#components/button';
import { FormScroll } from '#components/form-scroll';
import { ProgressBar } from '#components/progress-bar';
import { useStageName } from '#components/screen';
import { OnboardingFormFrame } from '../OnboardingFormFrame';
import { OnboardingTitle } from '../OnboardingTitle';
import { onboardingStrings } from '../strings';

/** How full each segment of the progress bar is, from 0 to 1. */
const segments = {
  aboutYou: [0.4, 0],
  aboutYourBusiness: [1, 0.3],
  businessOfferings: [1, 0.65],
  businessOwners: [1, 1, 0.3],
};

interface OnboardingProgressStepLayoutProps {
  /**
   * Also sets how many bars are drawn: `aboutYourBusiness` gives a full one and one at 0.3,
   * `businessOwners` gives three.
   */
  currentStep: keyof typeof segments;
  title: string;
  /** Shown above the "Next" button. */
  note?: ReactNode;
  /** The tracking name of the "Next" button. */
  trackingName: string;
  /**
   * Counts as true when left out, so a step without conditions needs no prop; false disables the
   * button.
   */
  canContinue?: boolean;
  onNext: () => void;
  children: ReactNode;
}

/** A form with the progress bar above it and the "Next" button below. */
export function OnboardingProgressStepLayout({
  currentStep,
  title,
  note,
  trackingName,
  canContinue = true,
  onNext,
  children,
}: OnboardingProgressStepLayoutProps) {
  const [i18n] = useI18n(onboardingStrings);
  useStageName(title);
  return (
    <OnboardingFormFrame
      trackingPrefix="OnboardingProgressStep"
      middle={
        <Box flexDirection="row" alignSelf="stretch" gap="300" marginHorizontal="1000">
          {segments[currentStep].map((progress, i) => (
            <Box key={i} flex={1}>
              <ProgressBar progress={progress} />
            </Box>
          ))}
        </Box>
      }
    >
      <FormScroll>
        <OnboardingTitle accessibilityRole="header">{title}</OnboardingTitle>
        <Box flexGrow={1} justifyContent="space-between" gap="800">
          <Box gap="600">{children}</Box>
          <Box gap="400">
            {note}
            <Button
              emphasis="high"
              trackingName={trackingName}
              disabled={!canContinue}
              onPress={onNext}
            >
              {i18n.translate('next')}
            </Button>
          </Box>
        </Box>
      </FormScroll>
    </OnboardingFormFrame>
  );
}
