import type { ReactElement } from 'react';
import { Box } from '../box';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { RichText, type RichTextProps, Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';

export interface OrderListItemProps extends Pick<TouchableProps, 'onPress'> {
  primaryText: string;
  /** Shown above the title. */
  secondaryText?: string;
  priceText: string;
  companyText?: string;
  badgeList?: readonly ReactElement[];
  iconsList?: readonly ReactElement[];
  summary?: RichTextProps['text'];
}

export function OrderListItem({
  primaryText,
  secondaryText,
  priceText,
  companyText,
  badgeList,
  iconsList,
  summary,
  onPress,
}: OrderListItemProps) {
  const { flexDirection } = useTextScaleSettings();
  return (
    <Touchable highlight={!!onPress} onPress={onPress}>
      <SafeAreaBox edges={sideEdges}>
        <Box gap="100" paddingHorizontal="400" paddingVertical="300">
          {secondaryText && <Text variant="body-xs">{secondaryText}</Text>}
          <Box flexDirection={flexDirection()} alignItems="flex-start" gap="200">
            <Text variant="heading-md" flexGrow={1} flexShrink={1}>
              {primaryText}
            </Text>
            <Text variant="body-md">{priceText}</Text>
          </Box>
          {companyText && (
            <Text variant="body-md" color="text-secondary">
              {companyText}
            </Text>
          )}
          <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="200">
            <Box flexDirection="row" flexWrap="wrap" flexShrink={1} gap="100">
              {badgeList}
            </Box>
            <Box flexDirection="row" gap="100">
              {iconsList}
            </Box>
          </Box>
          {summary && <RichText text={summary} variant="body-xs" color="text-secondary" />}
        </Box>
      </SafeAreaBox>
    </Touchable>
  );
}
