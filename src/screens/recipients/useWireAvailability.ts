import { isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsDomesticUSWiresEnabled } from '#core/flags';

/**
 * With the flag the user can choose between payment methods. Wires are among them only if the
 * business has that feature.
 */
export function useWireAvailability() {
  const domesticUSWireFlagEnabled = useIsDomesticUSWiresEnabled();
  const { features } = useBusiness();
  return {
    domesticUSWireFlagEnabled,
    domesticWireDeliveryMethodEnabled:
      domesticUSWireFlagEnabled && isBusinessFeatureEnabled(features, 'WIRE_TRANSFER'),
  };
}
