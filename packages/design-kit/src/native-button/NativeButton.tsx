import {
  type AppTheme,
  type ColorKey,
  criticalInk,
  type RadiusKey,
  useValtrioTheme,
  valtrioButtonSizes,
} from '@ledgora/design-tokens';
import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Box, ReanimatedBox } from '../box';
import { type GlyphName, getIconType, Icon } from '../icons';
import { Text } from '../text';
import { ariaState, useSinglePress } from '../touchable';
import { ComponentType, InteractionType, useTracking } from '../tracking';

export interface NativeButtonProps {
  label: string;
  emphasis?: string;
  size: keyof typeof valtrioButtonSizes;
  fullWidth: boolean;
  type: string;
  /** An empty string means no icon. */
  icon: GlyphName | '';
  iconPosition: 'leading' | 'trailing';
  isDisabled: boolean;
  isDestructive: boolean;
  isLoading: boolean;
  loadingText: string;
  /** If it returns a promise, the button shows that it is loading until the promise settles. */
  onButtonPress?: () => unknown;
  /** Ignores even a slow double tap that was meant for the button before it. */
  debouncesLonger?: boolean;
  trackingName?: string;
  componentValue?: string;
  accessibilityLabelText: string;
  accessibilityHintText: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  onContentSizeChange?: (event: { nativeEvent: { width: number; height: number } }) => void;
}

interface Look {
  fill?: ColorKey;
  pressed?: ColorKey;
  ink: ColorKey;
  shadow?: keyof AppTheme['effectStyles'];
}

const looks: Record<string, (destructive: boolean) => Look> = {
  high: (destructive) => ({
    fill: destructive ? 'surface-critical' : 'surface-highlight',
    pressed: destructive ? 'bg-fill-critical-active' : 'bg-fill-brand-active',
    ink: 'content-inverse-primary',
    shadow: 'effects-highlight',
  }),
  medium: (destructive) => ({
    fill: 'surface-elevated-strong',
    pressed: 'surface-elevated-on-base',
    ink: destructive ? criticalInk : 'content-primary',
    shadow: 'shadow-small',
  }),
  tertiary: (destructive) => ({
    fill: destructive ? 'surface-critical-subtle' : 'surface-sunken',
    pressed: 'surface-sunken-strong',
    ink: destructive ? criticalInk : 'content-primary',
  }),
  low: (destructive) => ({ ink: destructive ? criticalInk : 'text-highlight' }),
};

const radii: Record<NativeButtonProps['size'], RadiusKey> = {
  large: 'rounded-md',
  regular: 'rounded-sm',
  small: 'rounded-sm',
};
const PRESSED_SCALE = 0.975;

/** The button itself, with its label, its look and its animation while it is pressed. */
export function NativeButton({
  label,
  emphasis = 'medium',
  size,
  fullWidth,
  type,
  icon,
  iconPosition,
  isDisabled,
  isDestructive,
  isLoading: isToldToLoad,
  loadingText,
  onButtonPress,
  debouncesLonger,
  trackingName,
  componentValue,
  accessibilityLabelText,
  accessibilityHintText,
  testID,
  style,
  onContentSizeChange,
}: NativeButtonProps) {
  const theme = useValtrioTheme();
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  const { trackOnPress } = useTracking({
    onPress: { componentType: ComponentType.Button, interactionType: InteractionType.Press },
  });
  const { press, isWaiting } = useSinglePress((_event: GestureResponderEvent) => {
    if (trackingName) trackOnPress({ trackingName, componentValue });
    return onButtonPress?.();
  }, debouncesLonger);
  const isLoading = isToldToLoad || isWaiting;
  const look = (looks[emphasis] ?? looks.medium)?.(isDestructive) as Look;
  const isLow = emphasis === 'low';
  const measures = valtrioButtonSizes[isLow ? 'small' : size];
  const ink: ColorKey = isDisabled ? 'content-disabled' : look.ink;
  const glyph = getIconType(icon);

  const depth = useSharedValue(0);
  const animatePress = (pressed: number) => {
    depth.value = withTiming(pressed, { duration: theme.durations.xsm });
  };
  const body = useAnimatedStyle(() => ({
    opacity: isLow ? 1 - depth.value * 0.5 : 1,
    transform: [{ scale: prefersReducedMotion ? 1 : 1 - depth.value * (1 - PRESSED_SCALE) }],
  }));
  const veil = useAnimatedStyle(() => ({ opacity: depth.value }));

  const sign = glyph && (
    <Box flexShrink={0}>
      <Icon type={glyph} size={size === 'large' ? 'medium' : 20} color={ink} />
    </Box>
  );
  const shownText = isLoading && loadingText ? loadingText : label;
  const hidesContent = isLoading && !loadingText;
  const radius = type === 'pill' ? 'rounded-full' : radii[size];
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabelText || shownText}
      accessibilityHint={accessibilityHintText || undefined}
      {...ariaState({ disabled: isDisabled, busy: isLoading })}
      disabled={!onButtonPress}
      hitSlop={Math.max(0, (theme.dimensions.minimalHitArea - measures.minHeight) / 2)}
      // A mouse press takes the focus from a field, whose error may disable the button: browsers then report no
      // release.
      onPressIn={() => !isDisabled && animatePress(1)}
      onPressOut={() => animatePress(0)}
      onPress={press}
      onLayout={({ nativeEvent }) =>
        onContentSizeChange?.({
          nativeEvent: { width: nativeEvent.layout.width, height: nativeEvent.layout.height },
        })
      }
      style={[fullWidth && !isLow && { alignSelf: 'stretch' }, style]}
    >
      <ReanimatedBox
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="200"
        minHeight={measures.minHeight}
        // Round ends would cut into a label that reaches them.
        paddingHorizontal={isLow && type !== 'pill' ? '0' : measures.horizontalPadding}
        paddingVertical={isLow ? '0' : '150'}
        borderRadius={radius}
        overflow="hidden"
        backgroundColor={isDisabled && look.fill ? 'surface-sunken' : look.fill}
        style={[!isDisabled && look.shadow && theme.effectStyles[look.shadow], body]}
      >
        {look.pressed && (
          <ReanimatedBox
            pointerEvents="none"
            backgroundColor={look.pressed}
            style={[StyleSheet.absoluteFill, veil]}
          />
        )}
        {isLoading && (
          <Box
            {...(hidesContent && {
              style: StyleSheet.absoluteFill,
              alignItems: 'center',
              justifyContent: 'center',
            })}
          >
            <ActivityIndicator aria-hidden size={20} color={theme.colors[ink]} />
          </Box>
        )}
        {!isLoading && iconPosition === 'leading' && sign}
        {!!shownText && (
          <Text
            variant={measures.textStyle}
            fontWeight="600"
            color={ink}
            textAlign="center"
            flexShrink={1}
            minWidth={0}
            opacity={hidesContent ? 0 : 1}
          >
            {shownText}
          </Text>
        )}
        {!isLoading && iconPosition === 'trailing' && sign}
      </ReanimatedBox>
    </Pressable>
  );
}
