import { Box, Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';

const looks = {
  neutral: ['surface-sunken', 'text-secondary'],
  neutralOnColor: ['surface-elevated-strong', 'text'],
  highlight: ['surface-highlight', 'text-inverse'],
  highlightSubtle: ['surface-highlight-subtle', 'text-highlight'],
  critical: ['surface-critical', 'text-inverse'],
  criticalSubtle: ['surface-critical-subtle', 'text-critical'],
  warning: ['surface-warning', 'text-warning'],
} as const;
export type BadgeVariant = keyof typeof looks;

export interface BadgeProps {
  text: string;
  variant?: BadgeVariant;
  leading?: ReactNode;
}

/**
 * The state of something in a word. Unlike the kit's `Badge` it has the app's colours and room for
 * an icon.
 */
export function Badge({ text, variant = 'neutral', leading }: BadgeProps) {
  const [ground, ink] = looks[variant];
  const border =
    variant === 'neutralOnColor' && ({ borderColor: 'border-subtle', borderWidth: 1 } as const);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      alignSelf="flex-start"
      gap="100"
      paddingHorizontal="200"
      paddingVertical="050"
      borderRadius="full"
      backgroundColor={ground}
      {...border}
    >
      {leading}
      <Text variant="bodySmall+" color={ink} numberOfLines={1} flexShrink={1}>
        {text}
      </Text>
    </Box>
  );
}
