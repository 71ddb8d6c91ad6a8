import { StyleSheet, type TextStyle } from 'react-native';
import { defineTheme } from '../styling/baseTheme';
import { analyticsTheme, analyticsThemeNext } from './chartThemes';
import { getColors } from './colors';
import { platformFonts, Typography, VariantFactory } from './typography';

export enum ThemeName {
  Aurelin = 0,
}

const { colors, iconColors, textColors } = getColors();
const { fontFamilies } = platformFonts;
const { textVariants } = Typography(VariantFactory(platformFonts));

type TextColor = keyof typeof textColors;
/** Lets a text use a colour's name as its variant. */
const textColorVariants = Object.fromEntries(
  Object.keys(textColors).map((color) => [color, { color }]),
) as { [Color in TextColor]: { color: Color } };

/** The kit's own theme. */
export const theme = defineTheme({
  name: ThemeName.Aurelin,
  colors: { ...analyticsTheme.colors, ...analyticsThemeNext.colors, ...colors, ...iconColors },
  spacing: {
    '0': 0,
    '025': 1,
    '050': 2,
    '100': 4,
    '150': 6,
    '200': 8,
    '300': 12,
    '400': 16,
    '500': 20,
    '600': 24,
    '800': 32,
    '1000': 40,
    '1200': 48,
  },
  borderRadii: {
    none: 0,
    small: 2,
    regular: 4,
    medium: 8,
    large: 12,
    extraLarge: 16,
    extraExtraLarge: 24,
    basicButtonIOS: 4,
    basicButtonAndroid: 3,
    radioButtonOuterCircleRadii: 10,
    radioButtonInnerCircleRadii: 5,
    full: 9999,
  },
  borderWidth: { hairline: StyleSheet.hairlineWidth, normal: 1, medium: 1.5, large: 2 },
  dimensions: {
    cardShadowHeight: 4,
    buttonBorderWidth: 1,
    buttonShadowRadius: 1.5,
    buttonShadowOffset: { width: 0, height: 1 },
    buttonLoadingSpinnerSize: 16,
    minimalHitArea: 48,
    radioButtonIconStrokeWidth: { normal: 1, medium: 2, large: 6 },
    bannerBorderWidth: 4,
    dividerHeightAndroid: 1.2,
    hairlineWidth: StyleSheet.hairlineWidth,
    iconExtraSmall: 8,
    iconSmall: 16,
    iconMedium: 20,
    icon: 40,
    iconLarge: 72,
    androidSystemDefault: 24,
    illustration: 124,
    spinnerSize: 30,
    spinnerContainerHeight: 84,
    spinnerContainerWidth: 88,
    spinnerContainerShadowOpacity: 1,
    spinnerContainerShadowRadius: 10,
    spinnerContainerShadowOffset: { width: 0, height: 1 },
    avatarExtraSmall: 28,
    avatarSmall: 32,
    avatarMedium: 40,
    avatarLarge: 60,
  },
  cellVariants: {
    defaults: { paddingHorizontal: '400' as const },
    tight: { paddingHorizontal: '200' as const },
  },
  textVariants: {
    defaults: { color: 'text' },
    ...analyticsTheme.textVariants,
    ...analyticsThemeNext.textVariants,
    ...textColorVariants,
    ...textVariants,
    code: {
      fontFamily: 'monospace',
      fontSize: 16,
      lineHeight: 21,
      letterSpacing: 0,
      backgroundColor: 'bg-surface-secondary',
      borderRadius: 'regular',
      borderWidth: 1,
      borderColor: 'border-secondary',
    },
  },
  boldStyle: { fontFamily: fontFamilies['600'], fontWeight: 'bold' as const },
  italicStyle: { fontStyle: 'italic' as const },
  fontFamilies,
});

type Own = typeof theme;
/** The kit's keys, whatever their values. */
export interface KitTheme {
  name: ThemeName;
  colors: Record<keyof Own['colors'], string>;
  spacing: Record<keyof Own['spacing'], number>;
  borderRadii: Record<keyof Own['borderRadii'], number>;
  borderWidth: Record<keyof Own['borderWidth'], number>;
  dimensions: Own['dimensions'];
  cellVariants: Record<
    keyof Own['cellVariants'],
    { paddingHorizontal: keyof Own['spacing'] & string }
  >;
  textVariants: Own['textVariants'];
  boldStyle: TextStyle;
  italicStyle: TextStyle;
  fontFamilies: Own['fontFamilies'];
}
