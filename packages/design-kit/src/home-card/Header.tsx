import { useTheme } from '@ledgora/design-tokens';
import { type ReactNode, useState } from 'react';
import { Box } from '../box';
import { Illustration, type IllustrationProps } from '../illustration';
import { addressOf, FastImageBox, type FastImageBoxProps } from '../image/FastImageBox';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';
import { type CardAction, HeaderAction } from './HeaderAction';

export interface HeaderProps {
  /** A text, or a ready element in its place. */
  title?: ReactNode;
  subtitle?: string;
  action?: CardAction;
  image?: Partial<FastImageBoxProps> & Pick<FastImageBoxProps, 'source'>;
  illustration?: Pick<IllustrationProps, 'source' | 'width'>;
}

const IMAGE_HEIGHT = 112;

/** The title of a card, below a picture if it has one. */
export function Header({ title, subtitle, action, image, illustration }: HeaderProps) {
  const { lineHeight } = useTheme().textVariants['heading-md'];
  const { fontScale } = useTextScaleSettings();
  const [failed, setFailed] = useState<unknown>();
  const [width, setWidth] = useState(0);
  // A picture that can't be had leaves no gap; another one gets its chance.
  const shownImage = image && addressOf(image.source) !== failed ? image : undefined;

  const heading =
    typeof title === 'string' ? (
      <Text variant="heading-md" paddingRight="200" accessibilityRole="header">
        {title}
      </Text>
    ) : (
      title
    );
  const side = action && (
    <Box minHeight={lineHeight * fontScale} justifyContent="center">
      <HeaderAction action={action} />
    </Box>
  );
  return (
    <SafeAreaBox edges={sideEdges}>
      <Box paddingTop="400" paddingBottom="200" paddingHorizontal="400">
        {shownImage || illustration ? (
          <Box
            alignItems="stretch"
            onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
          >
            <Box alignSelf="flex-end">{side}</Box>
            <Box marginVertical="400">
              {shownImage && (
                <FastImageBox
                  width={width}
                  height={IMAGE_HEIGHT}
                  {...shownImage}
                  onError={() => setFailed(addressOf(shownImage.source))}
                />
              )}
              {illustration && <Illustration {...illustration} />}
            </Box>
            {heading}
          </Box>
        ) : (
          <Box flexDirection="row" alignItems="flex-start">
            <Box flex={1}>{heading}</Box>
            {side}
          </Box>
        )}
        {subtitle && (
          <Text variant="body-sm" color="text-secondary">
            {subtitle}
          </Text>
        )}
      </Box>
    </SafeAreaBox>
  );
}
