import type { ReactNode, Ref } from 'react';
import {
  type HostInstance,
  Text as PlatformText,
  type TextProps as PlatformTextProps,
  StyleSheet,
  type TextStyle,
} from 'react-native';
import type { BaseTheme, ColorKeyOf, TextVariantKeyOf } from './baseTheme';
import type { BoxStyleProps } from './createBox';
import { textSources, type typeProps } from './styleProps';
import { useStyling } from './ThemeProvider';
import { lookUp, type Props, takeStyle } from './takeStyle';

export type TextProps<Theme extends BaseTheme> = PlatformTextProps &
  BoxStyleProps<Theme> & { [Name in keyof typeof typeProps]?: TextStyle[Name] } & {
    variant?: TextVariantKeyOf<Theme>;
    color?: ColorKeyOf<Theme>;
    ref?: Ref<HostInstance>;
  };

const enlarged = ['fontSize', 'lineHeight', 'letterSpacing'] as const;

function enlarge(style: Props, scale: number) {
  if (scale === 1) return style;
  const larger = { ...style };
  for (const name of enlarged) if (style[name]) larger[name] = style[name] * scale;
  return larger;
}

/** The last digits of an account stay with the dots before them: alone they look like an amount. */
const keepTogether = (text: ReactNode) =>
  typeof text === 'string' ? text.replace(/· (?=\d)/g, '·\u00a0') : text;

/**
 * Makes the text of a theme. Its style is the theme's `defaults`, over them its `variant`, over
 * that its single properties and last its `style`.
 */
export function createText<Theme extends BaseTheme>() {
  return function Text(props: TextProps<Theme>): ReactNode {
    const { theme, known, fontScale, isEnlarged, isEnlargedByPhone } = useStyling();
    const { allowFontScaling, maxFontSizeMultiplier, variant } = props;
    const isScaled = allowFontScaling !== false;
    const scale = isScaled ? Math.min(fontScale, maxFontSizeMultiplier || fontScale) : 1;
    const isLarge = isScaled && isEnlarged;
    // Android scales line heights by another factor than font sizes, which clips the letters. Without a
    // line height, lines are as high as their font needs. High lines keep theirs: they have room for the
    // letters at every size, unless the font size is capped and only the lines keep growing.
    const isLineOfFont = isScaled && isEnlargedByPhone;
    const isCapped = !!maxFontSizeMultiplier;
    const make = (asked: Props) => {
      const style = {
        ...lookUp(theme, textSources, theme.textVariants.defaults),
        ...(variant && lookUp(theme, textSources, theme.textVariants[variant])),
        ...lookUp(theme, textSources, asked),
      };
      const isHigh = !isCapped && style.lineHeight >= 1.5 * style.fontSize;
      if (isLineOfFont && !isHigh) delete style.lineHeight;
      return enlarge(style, scale);
    };
    const given =
      scale === 1 || !props.style
        ? props
        : { ...props, style: enlarge(StyleSheet.flatten(props.style) ?? {}, scale) };
    return (
      <PlatformText
        // A long word in large type doesn't fit into a line of its own.
        android_hyphenationFrequency={isLarge ? 'normal' : 'none'}
        {...takeStyle(
          given,
          textSources,
          known,
          `text ${scale} ${isLineOfFont} ${isCapped} `,
          make,
        )}
      >
        {isLarge ? keepTogether(props.children) : props.children}
      </PlatformText>
    );
  };
}
