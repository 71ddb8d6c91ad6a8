export { AnimatedText } from './AnimatedText';
export type { MarkedText } from './html';
export { ReanimatedText } from './ReanimatedText';
export {
  BaseHtmlText,
  type HtmlTextProps,
  RichText,
  type RichTextProps,
  useTagStyles,
} from './RichText';
export { Text, Text as BaseText, type TextProps } from './Text';
