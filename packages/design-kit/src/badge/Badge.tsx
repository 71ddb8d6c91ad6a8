import type { ColorKey } from '@ledgora/design-tokens';
import { Box } from '../box';
import { Text } from '../text';

/** Background and text of a pill, and the colour of a text by itself. */
const looks = {
  highlight: ['bg-fill-info-secondary', 'text-info', 'text-info-secondary'],
  success: ['bg-fill-success-secondary', 'text-success', 'text-success-secondary'],
  warning: ['bg-fill-warning-secondary', 'text-warning', 'text-warning-secondary'],
  critical: ['bg-fill-critical-secondary', 'text-critical', 'text-critical-secondary'],
  attention: ['bg-fill-caution-secondary', 'text-caution', 'text-caution-secondary'],
  neutral: ['bg-fill-tertiary', 'text', 'text-secondary'],
} as const satisfies Record<string, readonly [ColorKey, ColorKey, ColorKey]>;

export interface BadgeProps {
  type: keyof typeof looks;
  text: string;
  /** "low" for several beside each other: coloured texts without a ground. */
  emphasis?: 'medium' | 'low';
}

/** The kit's badge: a short word on the state of something, in the kit's colours. */
export function Badge({ type, text, emphasis = 'medium' }: BadgeProps) {
  const [ground, ink, plainInk] = looks[type];
  if (emphasis === 'low')
    return (
      <Text variant={type === 'neutral' ? 'body-xs' : 'heading-xs'} color={plainInk} flexShrink={1}>
        {text}
      </Text>
    );
  return (
    <Box
      flexDirection="row"
      alignSelf="flex-start"
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="200"
      paddingVertical="050"
      borderRadius="full"
      backgroundColor={ground}
    >
      <Text variant="body-xs" color={ink}>
        {text}
      </Text>
    </Box>
  );
}
