import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import { openPayments } from '#core/submission';

/**
 * Finds the stored record of the user's agreement. It lasts until the user has read that the line of credit is
 * open, even if the app is killed before. If the result was shown as failed, or not shown, it has `unansweredAt`.
 */
export function useAgreement() {
  const { account } = useIdentityContext();
  const business = useRootBusinessPublicUuid();
  return () => openPayments.open({ agreed: account?.userInfo.sub, business });
}
