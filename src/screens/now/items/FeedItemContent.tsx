import { Box, ComponentType, type GlyphName, Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { Avatar, type AvatarProps } from '#components/avatar';
import { useItemAnimation } from '#components/card';
import { Icon } from '#components/icons';
import { SinglePressable, type TrackedPressableProps } from '#components/tracked-pressable';

interface FeedItemContentProps {
  icon: GlyphName;
  variant?: AvatarProps['variant'];
  title: string;
  body?: string;
  trailing?: ReactNode;
}

/** An item's icon, title and text. */
export const FeedItemContent = ({ icon, variant, title, body, trailing }: FeedItemContentProps) => (
  <Box flexDirection="row" alignItems="center" gap="400" padding="400">
    <Avatar size="large" shape="rectangle" icon={icon} variant={variant} />
    <Box flex={1} gap="050">
      <Text variant="body+">{title}</Text>
      {body && (
        <Text variant="bodySmall" color="text-secondary">
          {body}
        </Text>
      )}
    </Box>
    {trailing}
  </Box>
);

/** Shows that a press on the item opens something. */
export const FeedItemChevron = () => <Icon type="chevron-right" color="text-secondary" />;

/** The whole content of a card that can be pressed; the card around it shows the press. */
export function FeedItemPressable(props: TrackedPressableProps) {
  const { pressIn, pressOut } = useItemAnimation();
  return (
    <SinglePressable
      componentType={ComponentType.Card}
      onPressIn={pressIn}
      onPressOut={pressOut}
      {...props}
    />
  );
}
