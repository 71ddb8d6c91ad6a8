import { RemediationKind, RiskRestrictionStatus } from '#core/schema';
import type { Business } from './workplace';

/** Whether the bank needs to verify who runs the business before money can move. */
export type IdvRestrictionState = 'active' | 'pendingRemediation' | null;

export function getIdvRestrictionState(
  restrictions: Business['riskRestrictions'] = [],
): IdvRestrictionState {
  const restriction = restrictions.find(
    ({ remediationKind }) => remediationKind === RemediationKind.IdvChallenge,
  );
  switch (restriction?.status) {
    case RiskRestrictionStatus.Active:
      return 'active';
    case RiskRestrictionStatus.PendingRemediation:
      return 'pendingRemediation';
    default:
      return null;
  }
}
