import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme, valtrioButtonSizes } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { useLayoutEffect, useRef, useState } from 'react';
import { type HostInstance, ScrollView } from 'react-native';
import Animated, { FadeIn, FadeOut, Keyframe } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { useComingIn } from '#components/motion';
import type { Dialog } from './DialogProvider';

/** One dialog above the dimmed app. */
export function DialogCard({ title, body, actions, layout = 'horizontal' }: Dialog) {
  const { effectStyles, durations, spacing } = useValtrioTheme();
  const growing = useComingIn({ scale: SMALL, duration: durations.md });
  const { height } = useDeviceValue(windowSize);
  const { top, bottom } = useSafeAreaInsets();
  const [wrapping, setWrapping] = useState<Dialog['actions']>();
  const isRow = layout === 'horizontal' && wrapping !== actions;
  const area = useRef<HostInstance>(null);

  // If a label wraps, the row gets too high, and the buttons are stacked instead.
  const highestRow = valtrioButtonSizes.regular.minHeight + spacing['400'];
  const checkHeight = (height: number) => {
    // A phone lays out in whole pixels, which makes some rows a fraction higher.
    if (isRow && Math.floor(height) > highestRow) setWrapping(actions);
  };
  useLayoutEffect(() => {
    area.current?.measure((_x, _y, _width, height) => checkHeight(height));
  });

  const others = actions.filter(({ variant }) => variant !== 'tertiary');
  const quiet = actions.filter(({ variant }) => variant === 'tertiary');
  const buttons = (isRow ? [...quiet, ...others] : [...others, ...quiet]).map(
    ({ label, variant, onPress, trackingName }) => (
      <Box key={label} flex={isRow ? 1 : undefined}>
        <Button
          emphasis={variant === 'primary' ? 'high' : 'tertiary'}
          destructive={variant === 'destructive'}
          trackingName={trackingName}
          onPress={onPress}
        >
          {label}
        </Button>
      </Box>
    ),
  );

  return (
    <Animated.View
      style={{ flex: 1 }}
      entering={FadeIn.duration(durations.md)}
      exiting={FadeOut.duration(durations.md)}
    >
      <Box flex={1} alignItems="center" justifyContent="center" backgroundColor="special-scrim">
        <Animated.View exiting={shrinking.duration(durations.md)}>
          <Animated.View style={growing}>
            <Box
              role="alertdialog"
              // On a phone the screen reader would stop at the card, too, and say its title twice.
              aria-label={process.env.EXPO_OS === 'web' ? (title ?? body) : undefined}
              accessibilityViewIsModal
              width={320}
              maxWidth="100%"
              maxHeight={height - top - bottom - 2 * spacing['400']}
              borderRadius="rounded-lg"
              backgroundColor="surface-elevated-on-scrim"
              style={effectStyles['shadow-large']}
            >
              <ScrollView
                style={{ flexGrow: 0, flexShrink: 1 }}
                contentContainerStyle={{
                  paddingHorizontal: spacing['400'],
                  paddingVertical: spacing['600'],
                  gap: spacing['200'],
                }}
              >
                {title && (
                  <Text variant="body+" color="content-primary" accessibilityRole="header">
                    {title}
                  </Text>
                )}
                {body && (
                  <Text variant="body" color="content-primary">
                    {body}
                  </Text>
                )}
              </ScrollView>
              <Box
                ref={area}
                testID="dialog-actions"
                flexDirection={isRow ? 'row' : 'column'}
                gap="200"
                paddingHorizontal="400"
                paddingBottom="400"
                onLayout={({ nativeEvent }) => checkHeight(nativeEvent.layout.height)}
              >
                {buttons}
              </Box>
            </Box>
          </Animated.View>
        </Animated.View>
      </Box>
    </Animated.View>
  );
}

const SMALL = 0.92;
const shrinking = new Keyframe({
  from: { transform: [{ scale: 1 }] },
  to: { transform: [{ scale: SMALL }] },
});
