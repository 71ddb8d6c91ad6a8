import type { FundaraAgreementQuery } from '#api';
import { useFundaraAgreementQuery } from '#api/bankingDrovanneProxy/lending';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import { useIsFundaraLineRolloutEnabled } from '#core/flags';

/** The address of the agreement, if the line of credit is active or pending. */
export function getFundaraLineAgreementPdfUrl(answer?: FundaraAgreementQuery): string | undefined {
  const account = answer?.toravelAccount;
  if (account?.status !== 'active' && account?.status !== 'pending') return undefined;
  return account.agreementDetails?.pdfUrl?.trim() || undefined;
}

/** Undefined until it has loaded, and when there is no agreement. */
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
