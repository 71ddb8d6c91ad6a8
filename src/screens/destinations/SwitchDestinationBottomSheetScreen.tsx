import type { Destination } from '@ledgora/admin-auth';
import { useI18n } from '@ledgora/i18n';
import { sayScreen, useOnAppRefocus } from '@ledgora/platform';
import { useMainScreenFormSheetListeners } from '#components/main-sheet';
import { SheetScreen } from '#components/screen';
import { useDestinations } from '#core/business';
import { resetNavigation, type ScreenProps } from '#core/navigation';
import { DestinationStoreList } from './DestinationStoreList';
import { destinationsStrings } from './strings';
import { useLeaveFor } from './useLeaveFor';
import { useSwitchDestination } from './useSwitch';

/** Switches to another store without leaving the app for the full-screen picker. */
export function SwitchDestinationBottomSheetScreen({
  navigation,
}: ScreenProps<'SwitchDestinationSheet'>) {
  useMainScreenFormSheetListeners(navigation);
  const [i18n] = useI18n(destinationsStrings);
  const { destinations, loading, fetchDestinations } = useDestinations();
  // The user may have reactivated a store on the web.
  useOnAppRefocus(() => void fetchDestinations());
  const { selectedDestinationId, switchDestination, selectInactiveDestination } =
    useSwitchDestination(destinations, 'SwitchDestinationBottomSheetScreen');
  const { waitingFor, leaveFor } = useLeaveFor();

  const select = (destination: Destination) =>
    void leaveFor(destination.id, async () => {
      const { didChange } = await switchDestination(destination);
      if (!didChange) return navigation.goBack();
      resetNavigation('Main');
      sayScreen(destination.name);
    });

  return (
    <SheetScreen
      title={i18n.translate('SwitchStoreSheet.title')}
      closeAccessibilityLabel={i18n.translate('SwitchStoreSheet.close')}
      trackingName="SwitchDestinationSheetDismiss"
      loading={loading && !destinations}
    >
      {destinations && (
        <DestinationStoreList
          sheet
          destinations={destinations}
          selectedDestinationId={selectedDestinationId}
          backgroundColor="surface-elevated-on-scrim"
          waitingFor={waitingFor}
          onSelectActiveDestination={select}
          onSelectInactiveDestination={selectInactiveDestination}
        />
      )}
    </SheetScreen>
  );
}
