import { theme as kit } from '../kit-theme/theme';
import {
  type ColorKeyOf,
  defineTheme,
  type RadiusKeyOf,
  type SpacingKeyOf,
  type TextVariantKeyOf,
} from '../styling/baseTheme';
import { useStyling } from '../styling/ThemeProvider';
import {
  easings,
  valtrioAurelinBorderRadiiOverrides,
  valtrioAurelinColorOverrides,
  valtrioAurelinDimensionsOverride,
  valtrioCustomBorderRadii,
  valtrioCustomColors,
  valtrioCustomTextVariants,
} from './tables';
import { durations, valtrioCustomEffectStyles, valtrioCustomSpacing } from './values';

/** The app's theme: the kit's theme with the app's own values over it. */
export const valtrioTheme = defineTheme({
  ...kit,
  colors: { ...kit.colors, ...valtrioAurelinColorOverrides, ...valtrioCustomColors },
  spacing: { ...kit.spacing, ...valtrioCustomSpacing },
  borderRadii: {
    ...kit.borderRadii,
    ...valtrioAurelinBorderRadiiOverrides,
    ...valtrioCustomBorderRadii,
  },
  dimensions: { ...kit.dimensions, ...valtrioAurelinDimensionsOverride },
  textVariants: {
    ...kit.textVariants,
    ...valtrioCustomTextVariants,
    defaults: { color: 'text' },
  },
  durations,
  easings,
  effectStyles: valtrioCustomEffectStyles,
});
export type AppTheme = typeof valtrioTheme;
export type ColorKey = ColorKeyOf<AppTheme>;
export type SpacingKey = SpacingKeyOf<AppTheme>;
export type RadiusKey = RadiusKeyOf<AppTheme>;
export type TextVariantKey = TextVariantKeyOf<AppTheme>;

/** The theme that is mounted above: under the app's root the app's own. */
export const useValtrioTheme = () => useStyling().theme as AppTheme;

/** Paddings are spacing keys, the least height is in points. */
export const valtrioButtonSizes = {
  large: {
    horizontalPadding: '400',
    verticalPadding: '500',
    minHeight: 64,
    textStyle: 'titleMedium',
  },
  regular: { horizontalPadding: '500', verticalPadding: '150', minHeight: 44, textStyle: 'body' },
  small: { horizontalPadding: '300', verticalPadding: '150', minHeight: 32, textStyle: 'body' },
} as const;
