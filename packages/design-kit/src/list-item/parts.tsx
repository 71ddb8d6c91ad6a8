import { type ColorKey, type TextVariantKey, useTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import type { ImageSourcePropType, TextStyle } from 'react-native';
import { Badge, type BadgeProps } from '../badge/Badge';
import { Box } from '../box';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { FastImageBox } from '../image/FastImageBox';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { RichText, type RichTextProps, Text, type TextProps } from '../text';

export interface TitleProps extends Pick<TextProps, 'accessibilityLabel' | 'ellipsizeMode'> {
  title: string;
  /** Shown beside the title, at the end of the row. */
  children?: ReactNode;
  /** For the usual text size; larger texts get more lines. */
  numberOfLines?: number;
  variant?: TextVariantKey;
  opacity?: number;
  textColor?: ColorKey;
}

export function Title({
  title,
  children,
  numberOfLines = 1,
  variant = 'heading-md',
  opacity,
  textColor = 'text',
  ...text
}: TitleProps) {
  const { textVariants } = useTheme();
  const { flexDirection, fontScale } = useTextScaleSettings();
  const { lineHeight = 0 } = textVariants[variant] as TextStyle;
  return (
    <Box flexDirection={flexDirection()} gap="100" justifyContent="space-between" opacity={opacity}>
      <Text
        {...text}
        variant={variant}
        color={textColor}
        flexShrink={1}
        numberOfLines={Math.ceil(numberOfLines * Math.max(fontScale, 1))}
      >
        {title}
      </Text>
      <Box height={children ? lineHeight * fontScale : 0} justifyContent="center">
        {children}
      </Box>
    </Box>
  );
}

export interface SummaryProps
  extends Pick<RichTextProps, 'accessibilityLabel' | 'opacity' | 'text'> {
  scaledUp?: boolean;
  textColor?: ColorKey;
}

export function Summary({
  scaledUp = false,
  textColor = scaledUp ? 'text' : 'text-secondary',
  ...text
}: SummaryProps) {
  const { fontScale } = useTextScaleSettings();
  return (
    <RichText
      {...text}
      variant={scaledUp ? 'body-sm' : 'body-xs'}
      color={textColor}
      numberOfLines={Math.floor(2 * Math.max(fontScale, 1))}
    />
  );
}

export interface StatusRowProps {
  badges?: readonly BadgeProps[];
  icons?: readonly IconOrImage[];
}

/** Words and signs on the state of an item, with dots between them. */
export const StatusRow = ({ badges = [], icons = [] }: StatusRowProps) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="100">
    {badges.map((badge, index) => (
      <Box key={index} flexDirection="row">
        <Badge emphasis="low" {...badge} />
        {(index < badges.length - 1 || icons.length > 0) && (
          <Text aria-hidden variant="heading-xs" color="text-secondary" marginStart="100">
            •
          </Text>
        )}
      </Box>
    ))}
    {icons.map((icon, index) => (
      <Icon key={index} {...pictureOf(icon)} color="icon-secondary" />
    ))}
  </Box>
);

export function Image({ source }: { source: ImageSourcePropType }) {
  const { icon } = useTheme().dimensions;
  return (
    <FastImageBox
      source={source}
      width={icon}
      height={icon}
      resizeMode="cover"
      showPlaceholder
      borderWidth={0.5}
      borderRadius="medium"
      borderColor="border-secondary"
    />
  );
}

export const Content = ({ children }: { children?: ReactNode }) => (
  <Box flex={1} gap="100">
    {children}
  </Box>
);
