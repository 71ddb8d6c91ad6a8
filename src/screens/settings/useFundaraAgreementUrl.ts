import type { FundaraAgreementQuery } from '#api';
import { useFundaraAgreementQuery } from '#api/bankingDrovanneProxy/lending';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import { useIsFundaraLineRolloutEnabled } from '#core/flags';

/** Where the agreement of a line of credit lies that is open, or about to be. */
export function getFundaraLineAgreementPdfUrl(answer?: FundaraAgreementQuery): string | undefined {
  const account = answer?.toravelAccount;
  if (account?.status !== 'active' && account?.status !== 'pending') return undefined;
  return account.agreementDetails?.pdfUrl?.trim() || undefined;
}

/** Nothing while it is unknown, and when there is none. */
export function useFundaraAgreementUrl(): string | undefined {
  const isRolledOut = useIsFundaraLineRolloutEnabled();
  const business = useBusinessQuery();
  const publicUuid = useRootBusinessPublicUuid();
  const isReady = isRolledOut && !business.loading && !business.error && !!publicUuid;
  const { data } = useFundaraAgreementQuery({
    skip: !isReady,
    fetchPolicy: 'network-only',
    errorPolicy: 'all',
  });
  return isRolledOut ? getFundaraLineAgreementPdfUrl(data) : undefined;
}
