import type { AppTheme, ColorKey } from '@ledgora/design-tokens';
import type { ImageSourcePropType } from 'react-native';
import { Box } from '../box';
import { type GlyphName, getIconType, Icon } from '../icons';
import { Text } from '../text';

export interface ListItemException {
  icon: GlyphName | ImageSourcePropType;
  label: string;
  color?: ColorKey<AppTheme>;
}

/** Short notes below a row's text. */
export const ListItemExceptions = ({
  exceptions = [],
}: {
  exceptions?: readonly ListItemException[];
}) =>
  exceptions.map(({ icon, label, color = 'text-secondary' }, index) => (
    <Box key={index} flexDirection="row" alignItems="center" gap="100">
      <Icon
        type={getIconType(icon)}
        source={icon as ImageSourcePropType}
        size="small"
        color="icon-secondary"
      />
      <Text variant="body-xs" color={color} flexShrink={1}>
        {label}
      </Text>
    </Box>
  ));
