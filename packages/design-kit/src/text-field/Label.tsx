import { useTheme } from '@ledgora/design-tokens';
import { fontScale, fontScaleLeftToApp, useDeviceValue } from '@ledgora/platform';
import { useEffect } from 'react';
import type { TextStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { ReanimatedBox } from '../box';
import { AnimationTokens } from './AnimationTokens';

const FLOAT_MS = 150;
const variants = { label: 'body-xs', placeholder: 'body-md' } as const;

export interface LabelProps {
  label: string;
  /** "label" is at the upper edge, "placeholder" where the text will be. */
  variant: keyof typeof variants;
  /** Leaves room for an icon at the end. */
  icon?: boolean;
  disabled?: boolean;
}

/** A field's label, which moves to the upper edge to make room for the text. */
export function Label({ label, variant, icon = false, disabled = false }: LabelProps) {
  const { colors, spacing, textVariants } = useTheme();
  const scale = useDeviceValue(fontScale);
  const scaleLeft = useDeviceValue(fontScaleLeftToApp);
  const { lineHeight = 0, ...type } = textVariants[variants[variant]] as TextStyle;
  const fontSize = (type.fontSize ?? 0) * scaleLeft;
  const offset = variant === 'label' ? 10 : 19 * scale;

  const top = useSharedValue(offset);
  const size = useSharedValue(fontSize);
  useEffect(() => {
    const motion = { duration: FLOAT_MS, easing: AnimationTokens.motion['ease-in-out'] };
    top.value = withTiming(offset, motion);
    size.value = withTiming(fontSize, motion);
  }, [top, size, offset, fontSize]);
  const place = useAnimatedStyle(() => ({ top: top.value }));
  const text = useAnimatedStyle(() => ({ fontSize: size.value }));

  return (
    // Hidden from screen readers, since the input itself has this name.
    <ReanimatedBox
      aria-hidden
      pointerEvents="none"
      position="absolute"
      left={0}
      right={icon ? 32 * scale : 0}
      style={place}
    >
      <Animated.Text
        numberOfLines={1}
        style={[
          type,
          {
            lineHeight: lineHeight * scaleLeft,
            marginHorizontal: spacing['300'],
            color: colors[disabled ? 'text-disabled' : 'text-secondary'],
          },
          text,
        ]}
      >
        {label}
      </Animated.Text>
    </ReanimatedBox>
  );
}
