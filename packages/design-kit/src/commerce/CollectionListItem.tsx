import type { ImageSourcePropType } from 'react-native';
import { Cell, CellAccessory, type CellProps } from '../cell';
import { RichText, Text } from '../text';

export interface CollectionListItemProps extends Pick<CellProps, 'onPress'> {
  primaryText: string;
  secondaryText: string;
  /** Read by screen readers instead of `secondaryText`. */
  accessibilitySecondaryText: string;
  image: ImageSourcePropType;
}

/** A collection of products. */
export const CollectionListItem = ({
  primaryText,
  secondaryText,
  accessibilitySecondaryText,
  image,
  onPress,
}: CollectionListItemProps) => (
  <Cell
    accessibilityLabel={`${primaryText},${accessibilitySecondaryText}`}
    image={{
      source: image,
      size: 'regular',
      resizeMode: 'cover',
      showPlaceholder: true,
      borderWidth: 0.5,
      borderRadius: 'medium',
      borderColor: 'border-secondary',
    }}
    accessory={<CellAccessory.NavigationChevron />}
    onPress={onPress}
  >
    <Text variant="heading-md">{primaryText}</Text>
    <RichText text={[secondaryText]} variant="body-xs" color="text-secondary" numberOfLines={1} />
  </Cell>
);
