import { Box, useKeyboardOffset } from '@ledgora/design-kit';
import { gradient, useValtrioTheme } from '@ledgora/design-tokens';
import { keyboard, type TextInputInstance } from '@ledgora/platform';
import { useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { IconButton } from '#components/icons';
import { withAlpha } from '#components/screen';
import { useRegisterFixedFoot, useSideInsets, useTabBarDimensions } from '#components/screen-state';
import { TextField } from '#components/text-field';
import { useBackButton } from '#core/navigation';

/** The height above the bar over which the list fades out. */
const BACKDROP_REACH = 96;

interface SearchBarProps {
  /** Called once the bar has faded out. */
  onClose: () => void;
  onSubmit: (text: string) => void;
  /** As measured by `onLayout`. */
  height: number;
  onLayout: (event: LayoutChangeEvent) => void;
  placeholder: string;
  closeAccessibilityLabel: string;
}

/** Floats above the tab bar, or above the keyboard where that is higher. */
export function SearchBar({
  onClose,
  onSubmit,
  height,
  onLayout,
  placeholder,
  closeAccessibilityLabel,
}: SearchBarProps) {
  const { colors, durations, effectStyles } = useValtrioTheme();
  const { reservedHeight } = useTabBarDimensions();
  const place = Math.max(useKeyboardOffset(), reservedHeight);
  useRegisterFixedFoot(place + height);
  const opacity = useSharedValue(0);
  const bottom = useSharedValue(reservedHeight);
  const [text, setText] = useState('');
  const input = useRef<TextInputInstance>(null);

  useEffect(() => {
    opacity.value = withTiming(1, { duration: durations.lg });
    input.current?.focus();
  }, [opacity, durations]);
  useEffect(() => {
    bottom.value = withTiming(place, { duration: durations.lg });
  }, [bottom, place, durations]);
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{ translateY: -bottom.value }],
  }));

  function close() {
    keyboard.dismiss();
    opacity.value = withTiming(0, { duration: durations.lg }, (finished) => {
      if (finished) scheduleOnRN(onClose);
    });
  }
  useBackButton(close);

  const fade = `linear-gradient(to bottom, ${withAlpha(colors.bg, 0)}, ${colors.bg})`;
  return (
    <Animated.View onLayout={onLayout} style={[styles.strip, useSideInsets(), motion]}>
      <Box
        position="absolute"
        left={0}
        right={0}
        style={[
          { top: -BACKDROP_REACH, bottom: -reservedHeight, pointerEvents: 'none' },
          gradient(fade),
        ]}
      />
      <Box
        flexDirection="row"
        alignItems="center"
        gap="200"
        paddingHorizontal="400"
        paddingBottom="400"
        style={styles.passing}
      >
        <Box flex={1} borderRadius="rounded-md" style={effectStyles['shadow-default']}>
          <TextField
            hideLabel
            label={placeholder}
            placeholder={placeholder}
            testID="search-bar-input"
            inputRef={input}
            value={text}
            onChange={setText}
            returnKeyType="search"
            autoCorrect={false}
            // `text` may still lack the last key.
            onSubmitEditing={({ nativeEvent }) => onSubmit(nativeEvent.text)}
          />
        </Box>
        <Box borderRadius="rounded-full" backgroundColor="bg">
          <IconButton
            type="cross"
            emphasis="secondary"
            accessibilityLabel={closeAccessibilityLabel}
            trackingName="TimelineSearchCloseButton"
            onPress={close}
          />
        </Box>
      </Box>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  passing: { pointerEvents: 'box-none' },
  strip: { position: 'absolute', bottom: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
