import { Box, type BoxProps } from '@ledgora/design-kit';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** The thin line between two rows, in the app's colour. */
export const Divider = (props: BoxProps) => (
  <Box {...props} height={1} backgroundColor="border-subtle" />
);

interface RowDividerProps {
  /** For example while the user presses this row or the next one. */
  isHidden: boolean;
  left: number;
  right: number;
  edge?: 'top' | 'bottom';
}

/**
 * The line at the edge of a row, which fades out and in. It is a plain view until `isHidden` first
 * changes, since most rows never need the animation.
 */
export function RowDivider({ isHidden, ...place }: RowDividerProps) {
  const [wasHidden] = useState(isHidden);
  const [hasChanged, setHasChanged] = useState(false);
  if (isHidden !== wasHidden && !hasChanged) setHasChanged(true);

  if (hasChanged)
    return (
      <Fading isHidden={isHidden} wasHidden={wasHidden}>
        <Line {...place} />
      </Fading>
    );
  return isHidden ? null : <Line {...place} />;
}

function Fading({
  isHidden,
  wasHidden,
  children,
}: {
  isHidden: boolean;
  wasHidden: boolean;
  children: ReactNode;
}) {
  const opacity = useSharedValue(wasHidden ? 0 : 1);
  useEffect(() => {
    opacity.value = withTiming(isHidden ? 0 : 1, { duration: 100 });
  }, [isHidden, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return <Animated.View style={[styles.cover, fade]}>{children}</Animated.View>;
}

const Line = ({ edge = 'bottom', ...sides }: Omit<RowDividerProps, 'isHidden'>) => (
  <Divider position="absolute" {...sides} style={[styles.untouched, { [edge]: 0 }]} />
);

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  untouched: { pointerEvents: 'none' },
});
