import { Box, ComponentType, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { reduceMotion } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Icon } from '#components/icons';
import { SinglePressable, TrackedPressable } from '#components/tracked-pressable';
import { animations } from './animations';

export interface ToastAction {
  label: string;
  onPress: () => void;
}

export interface ToastProps {
  type: 'success' | 'info' | 'error';
  message: string;
  action?: ToastAction;
  exiting: boolean;
  onDismiss: () => void;
  onExitComplete: () => void;
}

const icons = {
  success: { type: 'check-circle-filled', color: 'icon-success' },
  error: { type: 'alert-circle-filled', color: 'icon-critical' },
  info: { type: 'info', color: 'content-inverse-primary' },
} as const;

/** One of the toasts that `ToastProvider` shows. */
export function Toast({ type, message, action, exiting, onDismiss, onExitComplete }: ToastProps) {
  const { effectStyles } = useValtrioTheme();
  const motion = useToastMotion(exiting, onExitComplete);
  const { isAccessibleFontScale } = useTextScaleSettings();

  return (
    <Animated.View style={motion}>
      <TrackedPressable
        disableTracking
        componentType={ComponentType.Toast}
        role="status"
        // The queue announces the message; browsers would say it again.
        aria-live="off"
        onPress={onDismiss}
      >
        <Box
          flexDirection="row"
          alignItems="flex-start"
          gap="100"
          paddingHorizontal="400"
          paddingVertical="300"
          backgroundColor="content-primary"
          borderRadius="rounded-sm"
          style={effectStyles['shadow-inverse-default']}
        >
          <Icon {...icons[type]} />
          {/* Side by side, large texts would have no room for a whole word. */}
          <Box
            flex={1}
            flexDirection={isAccessibleFontScale ? 'column' : 'row'}
            alignItems="flex-start"
            gap="100"
          >
            <Box flexGrow={1} flexShrink={1} minHeight={24} justifyContent="center">
              <Text variant="bodySmall+" color="content-inverse-primary">
                {message}
              </Text>
            </Box>
            {action && (
              <SinglePressable
                disableTracking
                hitSlop={12}
                onPress={() => {
                  onDismiss();
                  return action.onPress();
                }}
              >
                <Box minHeight={24} justifyContent="center">
                  <Text variant="bodySmall+" color="content-inverse-secondary">
                    {action.label}
                  </Text>
                </Box>
              </SinglePressable>
            )}
          </Box>
        </Box>
      </TrackedPressable>
    </Animated.View>
  );
}

function useToastMotion(exiting: boolean, onExitComplete: () => void) {
  const { config, enterTranslateY, enterScale, exitScale } = animations.toast;
  const [prefersReducedMotion] = useState(reduceMotion.get);
  const opacity = useSharedValue(0);
  const offset = useSharedValue(prefersReducedMotion ? 0 : enterTranslateY);
  const scale = useSharedValue(prefersReducedMotion ? 1 : enterScale);

  useEffect(() => {
    // Without this, reduced motion would also remove the fade.
    const fade = { ...config, reduceMotion: ReduceMotion.Never };
    if (!exiting) {
      opacity.value = withTiming(1, fade);
      offset.value = withTiming(0, config);
      scale.value = withTiming(1, config);
      return;
    }
    if (!prefersReducedMotion) scale.value = withTiming(exitScale, config);
    opacity.value = withTiming(0, fade, (finished) => {
      if (finished) scheduleOnRN(onExitComplete);
    });
  }, [exiting, prefersReducedMotion, opacity, offset, scale, config, exitScale, onExitComplete]);

  return useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{ translateY: offset.value }, { scale: scale.value }],
  }));
}
