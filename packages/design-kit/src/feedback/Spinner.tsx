import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Box } from '../box';
import { withLoadingLabel } from './withLoadingLabel';

export interface SpinnerProps {
  color?: ColorKey;
  size?: number;
  accessibilityLabel?: string;
}

/** The kit's spinner, which is the phone's own. */
export const Spinner = withLoadingLabel(({ color, size, accessibilityLabel }: SpinnerProps) => {
  const { colors, dimensions } = useTheme();
  return (
    <ActivityIndicator
      animating
      hidesWhenStopped
      // Not `aria-label`: the phone's own spinner doesn't know it.
      accessibilityLabel={accessibilityLabel}
      size={size ?? dimensions.spinnerSize}
      color={colors[color || 'bg-fill-brand']}
    />
  );
});

/** A spinner on a small raised surface, to show over other content. */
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

/** A spinner in place or, if "blocking", over its whole parent, which then can't be touched. */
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
