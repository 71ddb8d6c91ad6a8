import { Box } from '@ledgora/design-kit';
import { type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { List } from '#components/list';
import { useScreenHeaderHeight, useSheetScreenHeaderHeight } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { useIsOnboardingEnabled } from '#core/flags';
import { BusinessEntityCard } from './BusinessEntityCard';
import {
  type Business,
  type CommerceConnection,
  getDisplayCommerceConnection,
  getShopDomainForBusiness,
} from './selection';
import { destinationsStrings } from './strings';

type Row = { type: 'business'; business: Business } | { type: 'create' };

interface BusinessEntityListProps {
  businesses: readonly Business[];
  notAvailableLabel: string;
  /** Marks the business that the app works on. */
  selected?: { businessId?: string; label: string };
  /** The pressed business, while the app switches to it. */
  waitingFor?: string;
  cardTrackingName?: string;
  createTrackingName?: string;
  onSelectBusiness: (business: Business) => void;
  onCreateNew: () => void;
  getCommerceConnectionImageUrl?: (connection: CommerceConnection) => string | undefined;
}

/** The businesses that the user can reach; those without a shop are shown but can't be opened. */
export function BusinessEntityList({
  businesses,
  notAvailableLabel,
  selected,
  waitingFor,
  cardTrackingName,
  createTrackingName,
  onSelectBusiness,
  onCreateNew,
  getCommerceConnectionImageUrl,
}: BusinessEntityListProps) {
  const { spacing } = useValtrioTheme();
  const screenHeader = useScreenHeaderHeight();
  const sheetHeader = useSheetScreenHeaderHeight();
  const paddingBottom = useBottomInset();
  const rows: Row[] = [
    ...businesses.map((business) => ({ type: 'business', business }) as const),
    { type: 'create' },
  ];

  return (
    <List
      data={rows}
      extraData={waitingFor ?? selected?.businessId}
      estimatedItemSize={92}
      keyExtractor={(row) => (row.type === 'business' ? row.business.id : 'create')}
      getItemType={({ type }) => type}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        paddingTop: sheetHeader ? sheetHeader + spacing['600'] : screenHeader + spacing['400'],
        paddingBottom,
      }}
      renderItem={({ item }) => {
        if (item.type === 'create')
          return <CreateBusinessButton trackingName={createTrackingName} onPress={onCreateNew} />;
        const { business } = item;
        const name = business.profileName;
        const isAvailable = !!getShopDomainForBusiness(business);
        const connection = isAvailable ? getDisplayCommerceConnection(business) : undefined;
        const isSelected = !!selected && selected.businessId === business.id;
        const secondLine = isAvailable ? connection?.name : notAvailableLabel;
        // A set, since most shops have their business's name: screen readers then say it once.
        const labels = new Set([name, isSelected && selected.label, secondLine]);
        return (
          <Box paddingHorizontal="400" paddingBottom="400">
            <BusinessEntityCard
              name={name}
              commerceConnection={connection}
              commerceConnectionImageUrl={connection && getCommerceConnectionImageUrl?.(connection)}
              subtitle={isAvailable ? undefined : notAvailableLabel}
              accessibilityLabel={[...labels].filter(Boolean).join(', ')}
              disabled={!isAvailable}
              selected={isSelected}
              isWaiting={business.id === waitingFor}
              trackingName={cardTrackingName}
              onPress={() => onSelectBusiness(business)}
            />
          </Box>
        );
      }}
    />
  );
}

interface CreateBusinessButtonProps {
  onPress: () => void;
  trackingName?: string;
  paddingBottom?: SpacingKey;
}

export function CreateBusinessButton({
  onPress,
  trackingName = 'BusinessEntityPickerCreateButton',
  paddingBottom = '400',
}: CreateBusinessButtonProps) {
  const [i18n] = useI18n(destinationsStrings);
  const isOnboardingEnabled = useIsOnboardingEnabled();
  if (!isOnboardingEnabled) return null;
  return (
    <Box alignItems="center" paddingBottom={paddingBottom}>
      <Button
        emphasis="tertiary"
        size="small"
        icon="plus"
        fullWidth={false}
        trackingName={trackingName}
        onPress={onPress}
      >
        {i18n.translate('CreateBusinessButton.label')}
      </Button>
    </Box>
  );
}
