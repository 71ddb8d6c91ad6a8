import { RemediationKind, RiskRestrictionStatus as Status } from '#core/schema';
import { getIdvRestrictionState } from './idvRestriction';

const idv = (status: Status) => ({ remediationKind: RemediationKind.IdvChallenge, status });

test.each([
  ['nothing known', undefined, null],
  ['other restrictions only', [{ remediationKind: null, status: Status.Active }], null],
  ['wanted', [{ remediationKind: null, status: Status.Active }, idv(Status.Active)], 'active'],
  ['being checked', [idv(Status.PendingRemediation), idv(Status.Active)], 'pendingRemediation'],
  ['finished', [idv(Status.Remediated), idv(Status.Active)], null],
])('the identity check of a business: %s', (_name, restrictions, state) => {
  expect(getIdvRestrictionState(restrictions)).toBe(state);
});
