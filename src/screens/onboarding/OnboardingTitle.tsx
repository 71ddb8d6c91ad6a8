import { Text } from '@ledgora/design-kit';

/** The question of a step, or what its form is about. Words stay whole also at the largest text size. */
export const OnboardingTitle = ({ children }: { children: string }) => (
  <Text
    variant="numberMedium+"
    color="content-primary"
    accessibilityRole="header"
    maxFontSizeMultiplier={1.5}
  >
    {children}
  </Text>
);
