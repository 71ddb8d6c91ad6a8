import { type AppTheme, type ColorKey, useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Box } from '../box';
import { spinnerStrings } from './strings';

export interface SpinnerProps {
  color?: ColorKey<AppTheme>;
  size?: number;
  accessibilityLabel?: string;
}

/** What a screen reader says of a spinner that nobody has named. */
export function useLoadingLabel() {
  const [i18n] = useI18n(spinnerStrings);
  return i18n.translate('loading');
}

/** Something is under way; nobody knows for how long. */
export function Spinner({ color, size, accessibilityLabel }: SpinnerProps) {
  const loading = useLoadingLabel();
  const { colors, dimensions } = useTheme();
  return (
    <ActivityIndicator
      animating
      hidesWhenStopped
      aria-label={accessibilityLabel ?? loading}
      size={size ?? dimensions.spinnerSize}
      color={(colors as Record<string, string>)[color || 'bg-fill-brand']}
    />
  );
}

/** A spinner on a small raised surface, to stand over other content. */
export function SpinnerContainer(props: SpinnerProps) {
  const { dimensions } = useTheme();
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      alignSelf="center"
      width={dimensions.spinnerContainerWidth}
      height={dimensions.spinnerContainerHeight}
      borderRadius="large"
      backgroundColor="bg-surface"
      style={{ boxShadow: '0 1px 10px rgba(0, 0, 0, 0.16)' }}
    >
      <Spinner {...props} />
    </Box>
  );
}

/** Waits in place, or, when "blocking", over everything in its parent, which then can't be touched. */
export const LoadingIndicator = ({ state }: { state?: 'blocking' | 'inline' }) =>
  state === 'blocking' ? (
    <Box
      style={StyleSheet.absoluteFill}
      alignItems="center"
      justifyContent="center"
      accessibilityViewIsModal
    >
      <SpinnerContainer />
    </Box>
  ) : (
    <Spinner />
  );
