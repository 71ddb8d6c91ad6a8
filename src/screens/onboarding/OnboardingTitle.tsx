import { Text } from '@ledgora/design-kit';
import type { ComponentProps } from 'react';

/** The question of a step, or what its form is about. Words stay whole also at the largest text size. */
export const OnboardingTitle = (props: ComponentProps<typeof Text>) => (
  <Text {...props} variant="numberMedium+" color="content-primary" maxFontSizeMultiplier={1.5} />
);
