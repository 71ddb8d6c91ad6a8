import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import { openPayments } from '#core/submission';

/**
 * Begins what is kept of a person's agreement until they know that it has opened the line of credit, also
 * when the app ends before. `unansweredAt` is set of one that was told as failed, or not told at all.
 */
export function useAgreement() {
  const { account } = useIdentityContext();
  const business = useRootBusinessPublicUuid();
  return () => openPayments.open({ agreed: account?.userInfo.sub, business }, true);
}
