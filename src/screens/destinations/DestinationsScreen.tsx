import { useIsBusinessEntityPickerEnabled } from '#core/flags';
import type { ScreenProps } from '#core/navigation';
import { BusinessEntityPickerScreen } from './BusinessEntityPickerScreen';
import { SwitchDestinationScreen } from './SwitchDestinationScreen';

export const DestinationsRoute = (props: ScreenProps<'Destinations'>) =>
  useIsBusinessEntityPickerEnabled() ? (
    <BusinessEntityPickerScreen {...props} />
  ) : (
    <SwitchDestinationScreen />
  );
