import { Text as NativeText, type TextProps } from 'react-native';
import { colors } from './colors';

/** The second one is for browsers without the first; a phone takes its usual font then. */
export const fontFamily = 'Menlo, monospace';

export const Text = ({ style, ...text }: TextProps) => (
  <NativeText {...text} style={[{ fontFamily, fontSize: 12, color: colors.text }, style]} />
);
