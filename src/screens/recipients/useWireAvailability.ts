import { isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsDomesticUSWiresEnabled } from '#core/flags';

/** The flag brings the choice between payment methods; only with the business's feature wires are among them. */
export function useWireAvailability() {
  const domesticUSWireFlagEnabled = useIsDomesticUSWiresEnabled();
  const { features } = useBusiness();
  return {
    domesticUSWireFlagEnabled,
    domesticWireDeliveryMethodEnabled:
      domesticUSWireFlagEnabled && isBusinessFeatureEnabled(features, 'WIRE_TRANSFER'),
  };
}
