import { useI18n } from '@ledgora/i18n';
import { sayScreen } from '@ledgora/platform';
import { useMainScreenFormSheetListeners } from '#components/main-sheet';
import { NetworkError } from '#components/network-error';
import { SheetScreen } from '#components/screen';
import { resetNavigation, type ScreenProps } from '#core/navigation';
import { BusinessEntityList } from './BusinessEntityList';
import {
  type Business,
  getShopDomainForBusiness,
  hasOthersToOpen,
  useCommerceConnectionImageUrl,
} from './selection';
import { destinationsStrings } from './strings';
import { useBusinesses } from './useBusinesses';
import { useLeaveFor } from './useLeaveFor';
import { useSwitchSelectedBusiness } from './useSwitch';

/** Switches to another business without leaving the app for the full-screen picker. */
export function SwitchProfileSheetScreen({ navigation }: ScreenProps<'SwitchProfileSheet'>) {
  useMainScreenFormSheetListeners(navigation);
  const [i18n] = useI18n(destinationsStrings);
  const getCommerceConnectionImageUrl = useCommerceConnectionImageUrl();
  const { selectedBusiness, switchToShopDomain } = useSwitchSelectedBusiness(
    'SwitchProfileSheetScreen',
  );
  const { businesses = [], error, loading, retry } = useBusinesses();
  const { waitingFor, leaveFor } = useLeaveFor();

  function select(business: Business) {
    const { id: businessId, profileName: businessName } = business;
    const shopDomain = getShopDomainForBusiness(business);
    if (!shopDomain) return;
    if (businessId === selectedBusiness?.businessId) return navigation.goBack();
    void leaveFor(businessId, async () => {
      const hasOthers = hasOthersToOpen(businesses);
      await switchToShopDomain(shopDomain, { businessId, businessName, hasOthers });
      resetNavigation('Main');
      sayScreen(businessName);
    });
  }

  return (
    <SheetScreen
      title={i18n.translate('SwitchProfileSheetScreen.title')}
      closeAccessibilityLabel={i18n.translate('SwitchProfileSheetScreen.closeAccessibilityLabel')}
      trackingName="SwitchProfileSheetDismiss"
      loading={loading && businesses.length === 0}
    >
      {error && businesses.length === 0 ? (
        <NetworkError error={error} onRefresh={retry} />
      ) : (
        <BusinessEntityList
          businesses={businesses}
          selected={{
            businessId: selectedBusiness?.businessId,
            label: i18n.translate('SwitchProfileSheetScreen.selected'),
          }}
          notAvailableLabel={i18n.translate('SwitchProfileSheetScreen.notAvailable')}
          cardTrackingName="SwitchProfileCard"
          createTrackingName="SwitchProfileCreateButton"
          waitingFor={waitingFor}
          onSelectBusiness={select}
          onCreateNew={() => navigation.replace('OnboardingLegalEntitySelector')}
          getCommerceConnectionImageUrl={getCommerceConnectionImageUrl}
        />
      )}
    </SheetScreen>
  );
}
