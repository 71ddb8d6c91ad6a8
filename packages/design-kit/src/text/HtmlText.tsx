/*
 * Draws an HTML string as one text. parseHtml cuts the string into pieces, and a piece becomes a
 * nested text only if it has a style or a link of its own; the others stay bare strings and take
 * the look of the outer text.
 */
import { useTheme } from '@ledgora/design-tokens';
import { useMemo } from 'react';
import type { TextStyle } from 'react-native';
import { parseHtml } from './html';
import { Text, type TextProps } from './index';

export interface HtmlTextProps extends Omit<TextProps, 'children' | 'onPress'> {
  children: string;
  /** Without it, links are plain text. */
  onLinkPress?: (href: string) => void;
}

/** A text with a few marks (bold, italic, links, lists) that came as HTML. */
export function BaseHtmlText({ children, onLinkPress, ...props }: HtmlTextProps) {
  const { boldStyle, italicStyle } = useTheme();
  // Parsed again only when the string changes, not with a new theme or handler.
  const parts = useMemo(() => parseHtml(children), [children]);
  return (
    <Text {...props}>
      {parts.map(({ text, bold, italic, underline, href }, index) => {
        // Needs both an address and a handler; an empty address counts as none.
        const isLink = !!href && !!onLinkPress;
        if (!bold && !italic && !underline && !isLink) return text;
        return (
          <Text
            key={index}
            {...(isLink && {
              color: 'text-highlight',
              accessibilityRole: 'link',
              onPress: () => onLinkPress(href),
            })}
            style={[
              bold && (boldStyle as TextStyle),
              italic && (italicStyle as TextStyle),
              underline && { textDecorationLine: 'underline' },
            ]}
          >
            {text}
          </Text>
        );
      })}
    </Text>
  );
}

export const HtmlText = BaseHtmlText;
export const RichText = BaseHtmlText;
