import type { ColorKey } from '@ledgora/design-tokens';
import { Box } from '../box';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { Text } from '../text';

export interface ListItemException {
  icon: IconOrImage;
  label: string;
  color?: ColorKey;
}

/** Short notes below a row's text. */
export const ListItemExceptions = ({
  exceptions = [],
}: {
  exceptions?: readonly ListItemException[];
}) =>
  exceptions.map(({ icon, label, color = 'text-secondary' }, index) => (
    <Box key={index} flexDirection="row" alignItems="center" gap="100">
      <Icon {...pictureOf(icon)} size="small" color="icon-secondary" />
      <Text variant="body-xs" color={color} flexShrink={1}>
        {label}
      </Text>
    </Box>
  ));
