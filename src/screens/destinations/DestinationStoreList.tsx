import type { Destination } from '@ledgora/admin-auth';
import { Box, Text } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { EntityItem } from '#components/entity-item';
import { Icon, Spinner } from '#components/icons';
import { List } from '#components/list';
import {
  useScreenFooterHeight,
  useScreenHeaderHeight,
  useSheetScreenHeaderHeight,
} from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { isDestinationActive, shownDomain } from './selection';
import { destinationsStrings } from './strings';

type Row =
  | { type: 'inactive-header'; key: 'inactive-header' }
  | { type: 'destination'; key: string; destination: Destination; isLast: boolean };

function rowsOf(destinations: readonly Destination[]): Row[] {
  const section = (name: string, stores: Destination[]) =>
    stores.map((destination, i) => ({
      type: 'destination' as const,
      key: `${name}-${destination.id}`,
      destination,
      isLast: i === stores.length - 1,
    }));
  const inactive = destinations.filter((destination) => !isDestinationActive(destination));
  return [
    ...section('active', destinations.filter(isDestinationActive)),
    ...(inactive.length > 0 ? [{ type: 'inactive-header', key: 'inactive-header' } as const] : []),
    ...section('inactive', inactive),
  ];
}

export interface DestinationStoreListProps {
  destinations: readonly Destination[];
  selectedDestinationId?: string;
  /** The pressed store, while the app switches to it. */
  waitingFor?: string;
  onSelectActiveDestination: (destination: Destination) => void;
  onSelectInactiveDestination: (destination: Destination) => void;
  backgroundColor?: ColorKey;
  /** Whether the list is below a sheet's header instead of a screen's. */
  sheet?: boolean;
}

/** The active stores, and below them the inactive ones, which have to be reactivated first. */
export function DestinationStoreList({
  destinations,
  selectedDestinationId,
  waitingFor,
  onSelectActiveDestination,
  onSelectInactiveDestination,
  backgroundColor,
  sheet = false,
}: DestinationStoreListProps) {
  const [i18n] = useI18n(destinationsStrings);
  const { spacing } = useValtrioTheme();
  const screenHeader = useScreenHeaderHeight();
  const sheetHeader = useSheetScreenHeaderHeight();
  const footer = useScreenFooterHeight();
  const bottomInset = useBottomInset();
  return (
    <List
      data={rowsOf(destinations)}
      extraData={waitingFor ?? selectedDestinationId}
      getItemType={({ type }) => type}
      keyExtractor={({ key }) => key}
      backgroundColor={backgroundColor}
      contentBackgroundColor={backgroundColor}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        paddingTop: (sheet ? sheetHeader : screenHeader) + spacing['400'],
        paddingBottom: footer || bottomInset,
      }}
      renderItem={({ item }) => {
        if (item.type === 'inactive-header')
          return (
            <Box paddingHorizontal="400" paddingTop="600" paddingBottom="200">
              <Text variant="bodySmall+" color="text-secondary" accessibilityRole="header">
                {i18n.translate('DestinationStoreList.inactiveShops')}
              </Text>
            </Box>
          );
        const { destination, isLast } = item;
        const isActive = isDestinationActive(destination);
        return (
          <DestinationStoreListItem
            destination={destination}
            selected={isActive && destination.id === selectedDestinationId}
            isWaiting={destination.id === waitingFor}
            hideDivider={isLast}
            onPress={isActive ? onSelectActiveDestination : onSelectInactiveDestination}
          />
        );
      }}
    />
  );
}

interface DestinationStoreListItemProps {
  destination: Destination;
  selected: boolean;
  isWaiting: boolean;
  hideDivider: boolean;
  onPress: (destination: Destination) => void;
}

function DestinationStoreListItem({
  destination,
  selected,
  isWaiting,
  hideDivider,
  onPress,
}: DestinationStoreListItemProps) {
  const { name, iconUrl } = destination;
  return (
    <EntityItem
      hideDivider={hideDivider}
      trackingName="SwitchDestinationStoreListRow"
      accessibilityLabel={name}
      accessibilityState={{ selected, busy: isWaiting }}
      onPress={() => onPress(destination)}
    >
      <EntityItem.Leading>
        <Avatar
          size="large"
          shape="rectangle"
          {...(iconUrl ? { image: { uri: iconUrl } } : { name, variant: 'highlight' })}
        />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={name} />
        <EntityItem.Description text={shownDomain(destination) ?? destination.webUrl} />
      </EntityItem.Content>
      <EntityItem.Trailing>
        {isWaiting && <Spinner />}
        {selected && <Icon type="checkmark" color="icon-brand" fontScaling={false} />}
      </EntityItem.Trailing>
    </EntityItem>
  );
}
