export type {
  BaseTheme,
  BorderWidthKey,
  ColorKey,
  RadiusKey,
  SpacingKey,
  TextVariantKey,
} from './baseTheme';
export { type BoxProps, type BoxStyleProps, createBox } from './createBox';
export { createText, type TextProps } from './createText';
export { ThemeProvider } from './ThemeProvider';
