import type { Answer, Business, CoreFeatures } from '#core/business';
import {
  isMissingPermissionError,
  isPaymentRequiredError,
  isShopWithNoBankingAccessError,
} from '#core/errors';
import { ProductStatus, StaffMemberPermission } from '#core/schema';

export type BlockedReason =
  'accessAccount' | 'authorizationError' | 'closed' | 'completeOnboarding';
export type GateState =
  | { status: 'loading' | 'open' }
  | { status: 'failed'; error: Error }
  | { status: 'blocked'; reason: BlockedReason };

const blocked = (reason: BlockedReason): GateState => ({ status: 'blocked', reason });

/** Refusals, which a retry can't change. */
function refusal(error: Error | undefined): GateState | undefined {
  if (isPaymentRequiredError(error)) return blocked('accessAccount');
  if (isShopWithNoBankingAccessError(error) || isMissingPermissionError(error))
    return blocked('authorizationError');
  return undefined;
}

/** Whether the user may use banking for this shop, according to the answers that have loaded. */
export function gateState(
  core: Answer<CoreFeatures> | undefined,
  scope: Answer<Business> | undefined,
): GateState {
  const refused = refusal(core?.error) ?? refusal(scope?.error);
  if (refused) return refused;

  if (!core?.data)
    return core?.error ? { status: 'failed', error: core.error } : { status: 'loading' };
  if (!core.data.userPermissions.includes(StaffMemberPermission.LedgoraBankAccountsManagement))
    return blocked('authorizationError');
  if (!core.data.hasInitiatedOnboardingToBanking) return blocked('completeOnboarding');

  if (!scope?.data)
    return scope?.error ? { status: 'failed', error: scope.error } : { status: 'loading' };
  const { statusForBanking } = scope.data;
  if (statusForBanking === ProductStatus.Onboarded) return { status: 'open' };
  return blocked(statusForBanking === ProductStatus.Closed ? 'closed' : 'completeOnboarding');
}
