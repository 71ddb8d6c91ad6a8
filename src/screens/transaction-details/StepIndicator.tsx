import { Box, type GlyphName } from '@ledgora/design-kit';
import { Icon } from '#components/icons';

const glyphs = {
  active: 'clock',
  complete: 'circle-filled',
  approved: 'check-circle',
  denied: 'minus-circle',
  added: 'arrow-down-circle',
  pending: 'circle',
} as const satisfies Record<string, GlyphName>;
export type StepState = keyof typeof glyphs;

const dots: readonly StepState[] = ['complete', 'pending'];

/** The icon of one step in a row, with a line to the next one. */
export const StepIndicator = ({ state }: { state: StepState }) => {
  const isDot = dots.includes(state);
  return (
    <Box flexDirection="row" alignItems="center" gap="100">
      <Box paddingVertical={isDot ? '100' : undefined}>
        <Icon
          type={glyphs[state]}
          size={isDot ? 'small' : 'medium'}
          color={state === 'pending' ? 'icon-disabled' : 'icon'}
        />
      </Box>
      <Box flex={1} height={2} borderRadius="rounded-full" backgroundColor="border" />
    </Box>
  );
};
