import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { useNormalizeNumber } from '@ledgora/i18n';
import type { ImageSourcePropType } from 'react-native';
import { Box, type BoxProps } from '../box';
import { FastImageBox } from '../image/FastImageBox';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';
import { Counter } from '../text-field';

export interface ImageWithBadgeProps extends BoxProps {
  imageSource: ImageSourcePropType;
  badgeText?: string;
}

/** A square picture with a count over its corner. */
export function ImageWithBadge({ imageSource, badgeText, ...box }: ImageWithBadgeProps) {
  const { dimensions } = useTheme();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  const side = dimensions.icon * (isAccessibleFontScale ? fontScale : 1);
  const hasNoAddress =
    typeof imageSource === 'object' && !('uri' in imageSource && imageSource.uri);
  return (
    <Box>
      <Box padding="400" {...box}>
        <FastImageBox
          source={hasNoAddress ? undefined : imageSource}
          width={side}
          height={side}
          resizeMode="cover"
          showPlaceholder
          borderWidth={0.5}
          borderRadius="medium"
          borderColor="border-secondary"
        />
      </Box>
      {badgeText && (
        <Box position="absolute" top={4} end={4}>
          <Counter value={badgeText} />
        </Box>
      )}
    </Box>
  );
}

export interface LineItemProps extends BoxProps {
  image: ImageSourcePropType;
  title: string;
  badgeCount?: number;
  detailLines: readonly { text: string; variation?: ColorKey }[];
}

/** A thing that was ordered, and how many of it. */
export function LineItem({ image, title, badgeCount, detailLines, ...box }: LineItemProps) {
  const direction = useTextScaleSettings().flexDirection();
  const { formatNumber } = useNormalizeNumber();
  return (
    <SafeAreaBox edges={sideEdges}>
      <Box flexDirection={direction} alignItems="flex-start" paddingEnd="400">
        <ImageWithBadge
          {...box}
          imageSource={image}
          badgeText={
            badgeCount ? formatNumber(badgeCount, { notation: 'compact' }).toLowerCase() : undefined
          }
        />
        <Box
          flexGrow={1}
          flexShrink={1}
          paddingVertical="400"
          paddingStart={direction === 'column' ? '400' : undefined}
          {...box}
        >
          <Text variant="body-md">{title}</Text>
          {detailLines.length > 0 && (
            <Box marginTop="100">
              {detailLines.map(({ text, variation }, index) => (
                <Text key={index} variant="body-sm" color={variation}>
                  {text}
                </Text>
              ))}
            </Box>
          )}
        </Box>
      </Box>
    </SafeAreaBox>
  );
}
