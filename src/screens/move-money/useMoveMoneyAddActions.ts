import { useCheckDepositAvailability } from '#components/check-deposits';
import { isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useIsCashDepositsEnabled } from '#core/flags';
import type { AddAction } from './MoveMoneyAddActions';

/** The available ways to add money, and what their buttons do. */
export function useMoveMoneyAddActions() {
  const { features } = useBusiness();
  const isCashOn = useIsCashDepositsEnabled();
  const { isAvailable, isExperimentEnabled, idvRestrictionState } = useCheckDepositAvailability();
  const canPull = isBusinessFeatureEnabled(features, 'ACH_PULL_TRANSACTION');
  const offered: Record<AddAction, boolean> = {
    cash: isCashOn && isBusinessFeatureEnabled(features, 'US_CASH_VOUCHER'),
    check: isAvailable,
    transfer: canPull,
    shareAccounts: true,
  };
  const enabledAddActions = (Object.keys(offered) as AddAction[]).filter((id) => offered[id]);

  function addEntry() {
    if (!isExperimentEnabled) return canPull ? 'form' : 'none';
    return enabledAddActions.length === 1 ? 'shareAccounts' : 'sheet';
  }
  return { enabledAddActions, addEntry: addEntry(), idvRestrictionState } as const;
}
