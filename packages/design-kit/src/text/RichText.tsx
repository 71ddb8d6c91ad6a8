import { useTheme } from '@ledgora/design-tokens';
import { useMemo } from 'react';
import {
  type KeyDownEvent,
  Text as PlatformText,
  type StyleProp,
  type TextStyle,
} from 'react-native';
import { type MarkedText, parseHtml, type TextTag } from './html';
import { Text, type TextProps } from './Text';

type TagStyles = Partial<Record<TextTag, StyleProp<TextStyle>>>;

/** The default styles of marked text. */
export function useTagStyles(): TagStyles {
  const { colors, boldStyle, italicStyle } = useTheme();
  return {
    a: { textDecorationLine: 'none', color: colors['text-highlight'] },
    b: boldStyle,
    strong: boldStyle,
    em: italicStyle,
    i: italicStyle,
    u: { textDecorationLine: 'underline', textDecorationStyle: 'solid' },
  };
}

export interface RichTextProps extends Omit<TextProps, 'children' | 'onPress'> {
  text: readonly (string | MarkedText)[];
  tagStyles?: TagStyles;
  /** Without it, links are plain text. */
  onLinkPress?: (href: string) => void;
}

/** A text of several pieces, some of them marked. */
export function RichText({ text, tagStyles, onLinkPress, ...props }: RichTextProps) {
  const styles = { ...useTagStyles(), ...tagStyles };
  return (
    <Text {...props}>
      {text.map((piece, index) => {
        if (typeof piece === 'string') return piece;
        const { href } = piece;
        const link = href && onLinkPress ? () => onLinkPress(href) : undefined;
        const tags = piece.tags?.filter((tag) => tag !== 'a' || link);
        if (!tags?.length) return piece.text;
        return (
          // Not the kit's own text, which would start again from the theme's colour.
          <PlatformText
            key={index}
            style={tags.map((tag) => styles[tag])}
            {...(link && {
              accessibilityRole: 'link',
              onPress: link,
              // Browsers don't turn the Enter key into a press on a text.
              onKeyDown({ nativeEvent }: KeyDownEvent) {
                if (nativeEvent.key === 'Enter') link();
              },
            })}
          >
            {piece.text}
          </PlatformText>
        );
      })}
    </Text>
  );
}

export interface HtmlTextProps extends Omit<RichTextProps, 'text'> {
  html: string;
}

/** A text with simple HTML markup: bold, italic, links and lists. */
export const BaseHtmlText = ({ html, ...props }: HtmlTextProps) => (
  <RichText {...props} text={useMemo(() => parseHtml(html), [html])} />
);
