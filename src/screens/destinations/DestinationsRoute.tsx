import type { ScreenProps } from '#app/navigators';
import { useIsBusinessEntityPickerEnabled } from '#app/state';
import { BusinessEntityPickerScreen } from './BusinessEntityPickerScreen';
import { SwitchDestinationScreen } from './SwitchDestinationScreen';

export const DestinationsRoute = (props: ScreenProps<'Destinations'>) =>
  useIsBusinessEntityPickerEnabled() ? (
    <BusinessEntityPickerScreen {...props} />
  ) : (
    <SwitchDestinationScreen {...props} />
  );
