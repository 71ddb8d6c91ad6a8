import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { Avatar } from '#components/avatar';
import { EntityItem, type EntityItemProps } from '#components/entity-item';
import { Icon } from '#components/icons';

interface AccountRowProps extends Pick<EntityItemProps, 'trackingName' | 'opens' | 'onPress'> {
  name: string;
  number?: string;
  balance?: string;
  icon?: GlyphName;
  /** Whether this account is the chosen one, where one can be chosen. */
  isSelected?: boolean;
}

/** An account in a list, at Vendrix or at another bank. */
export const AccountRow = ({
  name,
  number,
  balance,
  icon = 'bank',
  isSelected,
  ...pressable
}: AccountRowProps) => (
  <EntityItem
    {...pressable}
    accessibilityLabel={[name, number, balance].filter(Boolean).join(', ')}
    accessibilityState={isSelected === undefined ? undefined : { selected: isSelected }}
  >
    <EntityItem.Leading>
      <Avatar size="large" shape="rectangle" icon={icon} />
    </EntityItem.Leading>
    <EntityItem.Content>
      <EntityItem.Title title={name} />
      {number && <EntityItem.Description text={number} />}
    </EntityItem.Content>
    <EntityItem.Trailing>
      <Box flexDirection="row" alignItems="center" gap="200">
        {balance && <Text variant="body+">{balance}</Text>}
        {isSelected && <Icon type="check" />}
      </Box>
    </EntityItem.Trailing>
  </EntityItem>
);
