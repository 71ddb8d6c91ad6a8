import { getIdvRestrictionState, isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsCheckDepositsEnabled } from '#core/flags';

/** Whether the business can deposit checks by photo, and if not, why. */
export function useCheckDepositAvailability() {
  const { features, riskRestrictions } = useBusiness();
  const isExperimentEnabled = useIsCheckDepositsEnabled();
  const idvRestrictionState = getIdvRestrictionState(riskRestrictions);
  const isAvailable =
    isExperimentEnabled &&
    isBusinessFeatureEnabled(features, 'CHECK_DEPOSITS') &&
    !idvRestrictionState;
  return { isAvailable, isExperimentEnabled, idvRestrictionState };
}
