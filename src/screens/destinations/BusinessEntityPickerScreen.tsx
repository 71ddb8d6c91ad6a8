import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { NetworkError } from '#components/network-error';
import { Screen } from '#components/screen';
import { useIdentityContext } from '#core/account';
import { useSelectedBusiness } from '#core/business';
import type { ScreenProps } from '#core/navigation';
import { BusinessEntityList } from './BusinessEntityList';
import { LogoAnimation } from './LogoAnimation';
import { NoDestinationsError } from './NoDestinationsError';
import { PickerHeader } from './PickerHeader';
import {
  type Business,
  getShopDomainForBusiness,
  hasOthersToOpen,
  useCommerceConnectionImageUrl,
} from './selection';
import { destinationsStrings } from './strings';
import { useBusinesses } from './useBusinesses';
import { useBusinessNotificationNavigation } from './useNotificationNavigation';
import { usePicker } from './usePicker';
import { useStoredBusiness } from './useStoredChoice';
import { useSwitchSelectedBusiness } from './useSwitch';

/** Lets the user choose a business after the login. */
export function BusinessEntityPickerScreen({ navigation }: ScreenProps<'Destinations'>) {
  const [i18n] = useI18n(destinationsStrings);
  const { account } = useIdentityContext();
  const { clearSelectedBusiness } = useSelectedBusiness();
  const { switchToShopDomain } = useSwitchSelectedBusiness('BusinessEntityPickerScreen');
  const getCommerceConnectionImageUrl = useCommerceConnectionImageUrl();
  const { businesses, hasMore, error, loading, retry } = useBusinesses();

  const stored = useStoredBusiness({
    autoSelect: true,
    userId: account?.userInfo.sub,
    businesses,
    // The list stays visible during a refetch.
    loadingBusinesses: loading && !businesses,
    hasMoreBusinesses: hasMore,
    onInvalidStoredBusiness: clearSelectedBusiness,
  });
  const single = businesses?.length === 1 ? businesses[0] : undefined;
  const isSingleUsable = !!single && !!getShopDomainForBusiness(single);

  const { isLoading, isMarkShown, isLeaving, select, onMarkGone } = usePicker<Business>({
    choices: businesses,
    isListLoading: loading && !businesses?.length,
    isCandidateLoading: stored.status === 'loading',
    candidate: stored.business ?? (isSingleUsable ? single : undefined),
    notifications: useBusinessNotificationNavigation(),
    switchTo: (business, isAutomatic) =>
      switchToShopDomain(getShopDomainForBusiness(business) ?? '', {
        businessId: business.id,
        businessName: business.profileName,
        hasOthers: hasOthersToOpen(businesses),
        // The only business is selected automatically, so it isn't stored as a choice.
        persist: !isAutomatic || business === stored.business,
      }),
  });

  if (isMarkShown)
    return (
      <LogoAnimation
        accessibilityLabel={i18n.translate('BusinessEntityPickerScreen.loadingAccessibilityLabel')}
        isLoading={isLoading}
        isLeaving={isLeaving}
        onAnimationComplete={onMarkGone}
      />
    );
  if (!businesses?.length && !error)
    return (
      <Box flex={1} backgroundColor="bg">
        <NoDestinationsError />
      </Box>
    );
  return (
    <Screen header={<PickerHeader title={i18n.translate('BusinessEntityPickerScreen.title')} />}>
      {businesses?.length ? (
        <BusinessEntityList
          businesses={businesses}
          notAvailableLabel={i18n.translate('BusinessEntityPickerScreen.notAvailable')}
          onSelectBusiness={select}
          onCreateNew={() => navigation.navigate('OnboardingLegalEntitySelector')}
          getCommerceConnectionImageUrl={getCommerceConnectionImageUrl}
        />
      ) : (
        <NetworkError error={error} onRefresh={retry} />
      )}
    </Screen>
  );
}
