import { useI18n } from '@ledgora/i18n';
import { Avatar } from '../avatar';
import { Box } from '../box';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';
import { type ListItemException, ListItemExceptions } from './ListItemExceptions';
import { contactListItemStrings } from './strings';

export interface ContactListItemProps extends Pick<TouchableProps, 'onPress'> {
  firstName: string;
  lastName: string;
  location: string;
  numberOfOrders: number;
  /** Shown unformatted, after a dollar sign. */
  amountSpent: string | number;
  exceptions?: readonly ListItemException[];
}

/** A customer of a store. */
export function ContactListItem({
  firstName,
  lastName,
  location,
  numberOfOrders,
  amountSpent,
  exceptions,
  onPress,
}: ContactListItemProps) {
  const [i18n] = useI18n(contactListItemStrings);
  const name = i18n.formatName(firstName, lastName, { full: true });
  const orders = i18n.translate('ContactListItem.orders', { count: numberOfOrders });
  return (
    <Touchable highlight={!!onPress} onPress={onPress}>
      <SafeAreaBox edges={sideEdges}>
        <Box flexDirection="row" gap="300" paddingHorizontal="400" paddingVertical="300">
          <Avatar
            type="customer"
            name={name}
            initials={i18n.abbreviateName({ firstName, lastName })}
          />
          <Box flex={1} gap="050">
            <Text variant="heading-md">{name}</Text>
            <Text variant="body-xs">{location}</Text>
            <Text variant="body-xs">
              {`${orders} • $${amountSpent} ${i18n.translate('ContactListItem.spent')}`}
            </Text>
            <ListItemExceptions exceptions={exceptions} />
          </Box>
        </Box>
      </SafeAreaBox>
    </Touchable>
  );
}
