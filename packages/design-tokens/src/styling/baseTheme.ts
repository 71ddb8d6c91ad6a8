import type { TextStyle } from 'react-native';

type Key<Group> = Extract<keyof Group, string>;

/** The groups in which boxes and texts look up their values. A theme may have more. */
export interface BaseTheme {
  colors: Record<string, string>;
  spacing: Record<string, number>;
  borderRadii: Record<string, number>;
  borderWidth: Record<string, number>;
  textVariants: Record<string, object>;
}
export type ColorKeyOf<Theme extends BaseTheme> = Key<Theme['colors']>;
export type SpacingKeyOf<Theme extends BaseTheme> = Key<Theme['spacing']>;
export type RadiusKeyOf<Theme extends BaseTheme> = Key<Theme['borderRadii']>;
export type BorderWidthKeyOf<Theme extends BaseTheme> = Key<Theme['borderWidth']>;
export type TextVariantKeyOf<Theme extends BaseTheme> = Exclude<
  Key<Theme['textVariants']>,
  'defaults'
>;

/** A type style, with colours and radii by their keys. */
export interface TextVariant<Theme extends BaseTheme>
  extends Omit<TextStyle, 'color' | 'backgroundColor' | 'borderColor' | 'borderRadius'> {
  color?: ColorKeyOf<Theme>;
  backgroundColor?: ColorKeyOf<Theme>;
  borderColor?: ColorKeyOf<Theme>;
  borderRadius?: RadiusKeyOf<Theme>;
}

/** Checks that every text variant names colours and radii that the theme has. */
export const defineTheme = <Theme extends BaseTheme>(
  theme: Theme & { textVariants: Record<string, TextVariant<Theme>> },
): Theme => theme;
