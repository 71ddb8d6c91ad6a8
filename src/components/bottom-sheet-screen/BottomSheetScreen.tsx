import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { PriorityGlow } from '#components/card';
import { screenCornerRadius } from '#components/screen';
import { useSideInsets } from '#components/screen-state';

interface BottomSheetScreenProps {
  children: ReactNode;
  variant?: 'default' | 'priorityGlow';
  /** Lets the holder animate the glow. */
  glowStyle?: ComponentProps<typeof Animated.View>['style'];
}

/** A card that floats at the lower end of the screen and follows the display's corners. */
export function BottomSheetScreen({
  children,
  variant = 'default',
  glowStyle,
}: BottomSheetScreenProps) {
  const { borderRadii, effectStyles } = useValtrioTheme();
  const top = borderRadii['rounded-lg'];
  const bottom = screenCornerRadius || top;
  return (
    <Box margin="200" backgroundColor="bg-fill-transparent" style={useSideInsets()}>
      <Box
        overflow="hidden"
        backgroundColor="surface-elevated-on-scrim"
        borderTopLeftRadius={top}
        borderTopRightRadius={top}
        borderBottomLeftRadius={bottom}
        borderBottomRightRadius={bottom}
        style={effectStyles['shadow-small']}
      >
        {variant === 'priorityGlow' && (
          <Animated.View
            testID="priority-glow-container"
            style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, glowStyle]}
          >
            <PriorityGlow
              glow="rainbow"
              backgroundColor="surface-elevated-on-scrim"
              cornerRadii={{ topLeft: top, topRight: top, bottomRight: bottom, bottomLeft: bottom }}
            />
          </Animated.View>
        )}
        {children}
      </Box>
    </Box>
  );
}
