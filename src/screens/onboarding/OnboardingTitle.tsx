import { Text } from '@ledgora/design-kit';
import type { ComponentProps } from 'react';

/**
 * The question of a step, or the title of its form. Words aren't broken even at the largest text
 * size.
 */
export const OnboardingTitle = (props: ComponentProps<typeof Text>) => (
  <Text {...props} variant="numberMedium+" color="content-primary" maxFontSizeMultiplier={1.5} />
);
