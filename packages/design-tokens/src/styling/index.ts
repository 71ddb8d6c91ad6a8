export { type BoxProps, createBox } from './createBox';
export { createText, type TextProps } from './createText';
export { ThemeProvider } from './ThemeProvider';
