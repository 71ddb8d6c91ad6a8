import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';
import { openPayments } from '#core/submission';

/**
 * Finds what is kept of a person's agreement until they know that it has opened the line of credit, also when the
 * app ends before. One that was told as failed, or not told at all, has `silences`.
 */
export function useAgreement() {
  const { account } = useIdentityContext();
  const business = useRootBusinessPublicUuid();
  return () => openPayments.open({ agreed: account?.userInfo.sub, business });
}
