import { RemediationKind, RiskRestrictionStatus } from '#core/schema';
import type { Business } from './workplace';

/** Whether the bank wants to know who runs the business before money may move. */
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
