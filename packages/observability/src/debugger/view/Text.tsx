import { Text as NativeText, type TextProps } from 'react-native';
import { colors } from './colors';

/** The second font is for browsers that don't have the first. Phones use their default font instead. */
export const fontFamily = 'Menlo, monospace';

export const Text = ({ style, ...text }: TextProps) => (
  <NativeText {...text} style={[{ fontFamily, fontSize: 12, color: colors.text }, style]} />
);
