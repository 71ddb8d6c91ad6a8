import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';

const colors = {
  highlight: { filled: 'bg-surface-highlight', track: 'surface-highlight-subtle' },
  success: { filled: 'bg-fill-success', track: 'bg-fill-success-secondary' },
} as const;

export interface ProgressBarProps {
  /** A number from 0 to 1. */
  progress: number;
  tone?: keyof typeof colors;
}

/** A still progress bar; several in a row show steps. The kit's `ProgressBar` is animated. */
export function ProgressBar({ progress, tone = 'highlight' }: ProgressBarProps) {
  const { effectStyles, spacing } = useValtrioTheme();
  const { filled, track } = colors[tone];
  const share = Number.isFinite(progress) ? Math.min(Math.max(progress, 0), 1) : 0;
  return (
    <Box
      flexDirection="row"
      height={spacing['200']}
      borderRadius="medium"
      overflow="hidden"
      backgroundColor={track}
    >
      {share > 0 && (
        <Box
          testID="progress"
          flex={share}
          backgroundColor={filled}
          style={effectStyles['effects-highlight']}
        />
      )}
      {share < 1 && <Box flex={1 - share} />}
    </Box>
  );
}
