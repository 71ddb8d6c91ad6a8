import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useRef } from 'react';
import { useMainScreenFormSheetListeners } from '#components/main-sheet';
import { NetworkError } from '#components/network-error';
import { SheetScreen, useSheetScreenHeaderHeight } from '#components/screen';
import {
  leaveEverything,
  mayLeaveEverything,
  type ScreenProps,
  useHasLeftEverything,
} from '#core/navigation';
import { BusinessEntityList, type BusinessEntityListProps } from './BusinessEntityList';
import {
  type Business,
  getShopDomainForBusiness,
  useCommerceConnectionImageUrl,
} from './selection';
import { destinationsStrings } from './strings';
import { useBusinesses } from './useBusinesses';
import { useSwitchSelectedBusiness } from './useSwitch';

/** Another business, without leaving the app's screens for the picker. */
export function SwitchProfileSheetScreen({ navigation }: ScreenProps<'SwitchProfileSheet'>) {
  useMainScreenFormSheetListeners(navigation);
  const [i18n] = useI18n(destinationsStrings);
  const getCommerceConnectionImageUrl = useCommerceConnectionImageUrl();
  const { selectedBusiness, switchToShopDomain } = useSwitchSelectedBusiness(
    'SwitchProfileSheetScreen',
  );
  const { businesses = [], error, loading, retry } = useBusinesses();
  const isSwitching = useRef(false);
  const hasLeft = useHasLeftEverything();

  async function select(business: Business) {
    const shopDomain = getShopDomainForBusiness(business);
    if (!shopDomain || isSwitching.current) return;
    if (business.id === selectedBusiness?.businessId) return navigation.goBack();
    isSwitching.current = true;
    try {
      const mayLeave = await mayLeaveEverything();
      // Meanwhile they may have logged out.
      if (hasLeft()) return;
      if (!mayLeave) return navigation.goBack();
      await switchToShopDomain(shopDomain, {
        businessId: business.id,
        businessName: business.profileName,
      });
      leaveEverything('Main');
    } catch {
      // The sheet stays, with the business that still holds.
    } finally {
      isSwitching.current = false;
    }
  }

  return (
    <SheetScreen
      title={i18n.translate('SwitchProfileSheetScreen.title')}
      closeAccessibilityLabel={i18n.translate('SwitchProfileSheetScreen.closeAccessibilityLabel')}
      onClose={navigation.goBack}
      trackingName="SwitchProfileSheetDismiss"
      loading={loading && businesses.length === 0}
    >
      {error && businesses.length === 0 ? (
        <NetworkError error={error} onRefresh={retry} />
      ) : (
        <ListUnderHeader
          businesses={businesses}
          selected={{
            businessId: selectedBusiness?.businessId,
            label: i18n.translate('SwitchProfileSheetScreen.selected'),
          }}
          notAvailableLabel={i18n.translate('SwitchProfileSheetScreen.notAvailable')}
          cardTrackingName="SwitchProfileCard"
          createTrackingName="SwitchProfileCreateButton"
          onSelectBusiness={(business) => void select(business)}
          onCreateNew={() => navigation.replace('OnboardingLegalEntitySelector')}
          getCommerceConnectionImageUrl={getCommerceConnectionImageUrl}
        />
      )}
    </SheetScreen>
  );
}

function ListUnderHeader(props: Omit<BusinessEntityListProps, 'topInset'>) {
  const { spacing } = useValtrioTheme();
  return <BusinessEntityList {...props} topInset={useSheetScreenHeaderHeight() + spacing['600']} />;
}
