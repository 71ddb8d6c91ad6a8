import type { Destination } from '@ledgora/admin-auth';
import { useI18n } from '@ledgora/i18n';
import { useRef } from 'react';
import { useMainScreenFormSheetListeners } from '#components/main-sheet';
import { SheetScreen } from '#components/screen';
import { useDestinations } from '#core/business';
import {
  leaveEverything,
  mayLeaveEverything,
  type ScreenProps,
  useHasLeftEverything,
} from '#core/navigation';
import { DestinationStoreList } from './DestinationStoreList';
import { destinationsStrings } from './strings';
import { useSwitchDestination } from './useSwitch';

/** Another store, without leaving the app's screens for the picker. */
export function SwitchDestinationBottomSheetScreen({
  navigation,
}: ScreenProps<'SwitchDestinationSheet'>) {
  useMainScreenFormSheetListeners(navigation);
  const [i18n] = useI18n(destinationsStrings);
  const { destinations, loading } = useDestinations();
  const { selectedDestinationId, switchDestination, selectInactiveDestination } =
    useSwitchDestination(destinations, 'SwitchDestinationBottomSheetScreen');
  const isSwitching = useRef(false);
  const hasLeft = useHasLeftEverything();

  async function select(destination: Destination) {
    if (isSwitching.current) return;
    isSwitching.current = true;
    try {
      const mayLeave = await mayLeaveEverything();
      // Meanwhile they may have logged out.
      if (hasLeft()) return;
      if (!mayLeave) return navigation.goBack();
      const { didChange } = await switchDestination(destination);
      if (didChange) leaveEverything('Main');
      else navigation.goBack();
    } catch {
      // The sheet stays, with the store that still holds.
    } finally {
      isSwitching.current = false;
    }
  }

  return (
    <SheetScreen
      title={i18n.translate('SwitchStoreSheet.title')}
      closeAccessibilityLabel={i18n.translate('SwitchStoreSheet.close')}
      onClose={navigation.goBack}
      trackingName="SwitchDestinationSheetDismiss"
      loading={loading && !destinations}
    >
      {destinations && (
        <DestinationStoreList
          sheet
          destinations={destinations}
          selectedDestinationId={selectedDestinationId}
          backgroundColor="surface-elevated-on-scrim"
          onSelectActiveDestination={(destination) => void select(destination)}
          onSelectInactiveDestination={selectInactiveDestination}
        />
      )}
    </SheetScreen>
  );
}
