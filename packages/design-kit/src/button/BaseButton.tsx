import { type ColorKey, type TextVariantKey, useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, type TextStyle } from 'react-native';
import { Box } from '../box';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { BaseText } from '../text';
import { Touchable, type TouchableProps } from '../touchable';
import { type ButtonLook, type ButtonStateStyle, useButtonStyle } from './buttonStyle';
import { dropShadow } from './dropShadow';

const LOADING_TEXT_AFTER_MS = 2000;

export interface BaseButtonProps
  extends ButtonLook,
    Omit<TouchableProps, 'children' | 'style' | 'backgroundColor' | 'highlight'> {
  children?: string;
  variant?: TextVariantKey;
  color?: ColorKey;
  textAlign?: TextStyle['textAlign'];
  icon?: IconOrImage;
  loading?: boolean;
  /** Replaces the label once loading takes long. */
  loadingText?: string;
  maxFontSizeMultiplier?: number;
  /** How much of the button's end something else covers, in points. The label keeps clear of it. */
  coveredAtEnd?: number;
}

/** Whether loading has taken so long that a text should explain it. */
function useTakesLong(loading: boolean) {
  const [takesLong, setTakesLong] = useState(false);
  useEffect(() => {
    if (!loading) return;
    const timer = setTimeout(() => setTakesLong(true), LOADING_TEXT_AFTER_MS);
    return () => {
      clearTimeout(timer);
      setTakesLong(false);
    };
  }, [loading]);
  return loading && takesLong;
}

/** Extends the touch area of small buttons to the minimum size. */
function useHitSlop(look: ButtonStateStyle, variant: TextVariantKey) {
  const { dimensions, spacing, textVariants } = useTheme();
  const scale = useDeviceValue(fontScale);
  const { padding, style } = look.innerBoxStyling ?? {};
  const inner = padding ? spacing[padding] : style?.padding;
  const { lineHeight = 0 } =
    (textVariants as Record<string, { lineHeight?: number }>)[variant] ?? {};
  const missing = dimensions.minimalHitArea - lineHeight * scale - 2 * Number(inner ?? 0);
  const least = spacing['100'];
  const vertical = Math.max(missing / 2, least);
  return { top: vertical, bottom: vertical, left: least, right: least };
}

/** A text button, with an optional icon, in one of the kit's styles or the caller's own. */
export function BaseButton({
  children,
  emphasis,
  type,
  destructive,
  fullWidth,
  style,
  variant,
  color,
  textAlign,
  icon,
  loading = false,
  loadingText,
  disabled = false,
  maxFontSizeMultiplier,
  coveredAtEnd,
  ...touchable
}: BaseButtonProps) {
  const theme = useTheme();
  const lookFor = useButtonStyle(style ? { style } : { emphasis, type, destructive, fullWidth });
  const resting = lookFor(false, !!disabled);
  const labelVariant = variant ?? resting.textStyling?.variant ?? 'body-md';
  const hitSlop = useHitSlop(resting, labelVariant);
  const showsLoadingText = useTakesLong(loading) && !!loadingText;
  const showsSpinner = loading && !showsLoadingText;
  const text = showsLoadingText ? loadingText : children;

  return (
    <Touchable
      hitSlop={hitSlop}
      {...touchable}
      // Without a label, Android's screen reader says "busy" instead of the text, and repeats it.
      accessibilityLabel={touchable.accessibilityLabel ?? text}
      accessibilityState={{ busy: loading, ...touchable.accessibilityState }}
      disabled={disabled || loading}
    >
      {({ pressed }) => {
        const look = lookFor(pressed, !!disabled);
        const textColor = color ?? look.textStyling?.color;
        const ink = theme.colors[textColor ?? 'text'];
        const gap = children ? look.iconStyling?.marginRight : undefined;
        const spinner = (
          <ActivityIndicator
            // The button itself says that it is busy.
            aria-hidden
            size={theme.dimensions.buttonLoadingSpinnerSize}
            color={ink}
            animating
          />
        );
        return (
          <Box
            flexDirection="row"
            backgroundColor={look.backgroundColor}
            opacity={look.opacity}
            borderRadius={look.borderRadius}
            {...look.innerBoxStyling}
            // Applied on both sides, so that the label stays centred.
            {...(coveredAtEnd && { paddingHorizontal: coveredAtEnd })}
            style={[
              look.shadow &&
                dropShadow({
                  ...look.shadow,
                  radius: theme.dimensions.buttonShadowRadius,
                  offset: theme.dimensions.buttonShadowOffset,
                }),
              look.innerBoxStyling?.style,
            ]}
          >
            {look.borderColor && (
              <Box
                style={StyleSheet.absoluteFill}
                pointerEvents="none"
                borderWidth={theme.dimensions.buttonBorderWidth}
                borderColor={look.borderColor}
                borderRadius={look.borderRadius}
              />
            )}
            {showsSpinner && (
              <Box style={StyleSheet.absoluteFill} alignItems="center" justifyContent="center">
                {spinner}
              </Box>
            )}
            {showsLoadingText ? (
              <Box justifyContent="center" marginRight={gap}>
                {spinner}
              </Box>
            ) : (
              icon && (
                <Box justifyContent="center" opacity={look.iconStyling?.opacity} marginRight={gap}>
                  <Icon
                    {...pictureOf(icon)}
                    size={look.iconStyling?.size}
                    color={look.iconStyling?.color ?? textColor}
                    noFill={showsSpinner}
                  />
                </Box>
              )
            )}
            {!!text && (
              <BaseText
                {...look.textStyling}
                variant={labelVariant}
                color={textColor}
                {...(textAlign && { textAlign })}
                opacity={showsSpinner ? 0 : 1}
                accessible={false}
                maxFontSizeMultiplier={maxFontSizeMultiplier}
              >
                {text}
              </BaseText>
            )}
          </Box>
        );
      }}
    </Touchable>
  );
}
