import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useFundaraLineKycRequirementsQuery } from '#api/bankingDrovanneProxy/lending';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import { WithdrawalRequirementStatus } from '#core/schema';

interface KycRequirements {
  /** Set only if the verification hasn't been started. */
  inquiryReference?: string;
  requirementStatus?: WithdrawalRequirementStatus;
  loading: boolean;
  error?: Error;
}

const known: readonly string[] = Object.values(WithdrawalRequirementStatus);

/** Loads the status of the owner's verification, again each time the screen is focused. */
export function useFundaraLineKycRequirements(enabled: boolean): KycRequirements {
  const business = useBusinessQuery();
  const publicUuid = useRootBusinessPublicUuid();
  const mayAsk = enabled && !business.loading && !!publicUuid;
  const { data, loading, error, refetch } = useFundaraLineKycRequirementsQuery({
    fetchPolicy: 'network-only',
    skip: !mayAsk,
  });

  const isFocused = useIsFocused();
  const hasAsked = useRef(false);
  const askAgain = useEffectEvent(() => {
    if (hasAsked.current) refetch().catch(() => {});
    hasAsked.current = true;
  });
  useEffect(() => {
    if (isFocused && mayAsk) askAgain();
  }, [isFocused, mayAsk]);

  const account = data?.toravelAccount;
  const requirements = account?.kycRequirements ?? [];
  const requirement =
    requirements.find(({ status }) => status !== WithdrawalRequirementStatus.Passed) ??
    requirements[0];
  const isStarting = requirement?.status === WithdrawalRequirementStatus.Unknown;
  const status =
    account && requirements.length === 0 ? WithdrawalRequirementStatus.Passed : requirement?.status;
  const isBusinessMissing = enabled && !business.loading && !business.error && !publicUuid;
  return {
    inquiryReference: (isStarting && requirement.inquirerReferenceId) || undefined,
    requirementStatus: status && known.includes(status) ? status : undefined,
    loading: enabled && (business.loading || loading),
    error:
      business.error ??
      error ??
      (isBusinessMissing
        ? new Error('Business public UUID is unavailable for Fundara Line KYC')
        : undefined),
  };
}
