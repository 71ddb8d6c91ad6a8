import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useDebouncedPresses } from '@ledgora/platform';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { useShowToast } from '#components/toasts';
import { type ScreenProps, useBackButton } from '#core/navigation';
import { WithdrawalRequirementStatus } from '#core/schema';
import {
  type FundaraLineAcceptanceErrorCode,
  getFundaraLineAcceptanceFlowState,
  type ProposalAccount,
} from './acceptanceSteps';
import { FundaraLineKycStatusPage } from './FundaraLineKycStatusPage';
import { FundaraLineTerms } from './FundaraLineTerms';
import { FundaraOfferPage } from './FundaraOfferPage';
import { leaveOffer } from './leaveOffer';
import { mapFundaraOffer } from './offerModel';
import { offerStrings } from './strings';
import { useActivateAccount } from './useActivateAccount';
import { useFundaraLineAcceptanceFlow } from './useFundaraLineAcceptanceFlow';

const errorToasts = {
  requiredActionMissing: 'requiredActionMissingToast',
  stepActionFailed: 'stepActionFailedToast',
} as const satisfies Record<FundaraLineAcceptanceErrorCode, string>;

interface FundaraLineAcceptanceFlowScreenProps {
  account: ProposalAccount;
  navigation: ScreenProps<'FundaraOffer'>['navigation'];
  refetch(): Promise<unknown>;
  onActivated(): void;
}

/** Leads from the offer through the verification and the terms to the line of credit. */
export function FundaraLineAcceptanceFlowScreen({
  account,
  navigation,
  refetch,
  onActivated,
}: FundaraLineAcceptanceFlowScreenProps) {
  const [i18n] = useI18n(offerStrings);
  const { showErrorToast } = useShowToast();
  const flowState = useMemo(() => getFundaraLineAcceptanceFlowState(account), [account]);
  const { activateAccount, isActivating } = useActivateAccount(onActivated);
  const flow = useFundaraLineAcceptanceFlow({
    flowState,
    actions: { activateAccount },
    onExit: navigation.goBack,
    refetch,
  });
  const { currentStepId, currentStepContext, errorCode, isSubmittingStep, goNext, goBack } = flow;
  const verification = useVerification(flow, navigation);
  // A double tap on "Apply" must not accept the agreement.
  useDebouncedPresses(currentStepId);
  // While the agreement is being sent, the offer would look as if the user had withdrawn.
  useBackButton(() => {
    if (!isActivating) void goBack();
  }, currentStepId === 'agreementReview');

  const tellError = useEffectEvent((code: FundaraLineAcceptanceErrorCode) => {
    // The offer has been accepted; only reloading it has failed.
    if (flow.hasCompletedAcceptance) return;
    showErrorToast(i18n.translate(`FundaraOfferScreen.${errorToasts[code]}`));
    if (code === 'requiredActionMissing') navigation.goBack();
  });
  useEffect(() => {
    if (errorCode) tellError(errorCode);
  }, [errorCode]);

  const offered = currentStepContext.offer ?? flowState.offer;
  const offer = useMemo(() => mapFundaraOffer(offered), [offered]);
  // A double tap on "Apply" must not apply for an offer that has changed in between.
  useDebouncedPresses(offer);

  if (errorCode === 'requiredActionMissing') return <EmptyPage />;
  switch (currentStepId) {
    case 'agreementReview':
      return (
        <FundaraLineTerms
          agreementPdfUrl={currentStepContext.agreementDetails?.pdfUrl}
          submitting={isSubmittingStep || isActivating}
          onBack={() => void goBack()}
          onSubmit={() => void goNext()}
        />
      );
    case 'businessVerification':
      if (verification.isLaunched)
        return (
          <FundaraLineKycStatusPage loading={isSubmittingStep} onRefresh={() => void goNext()} />
        );
      // Either the verification's page is about to open, or it can't be opened.
      return verification.isLeadingOn ? (
        <EmptyPage />
      ) : (
        <FundaraOfferPage navigation={navigation} loading={false} onApply={() => {}} />
      );
    case 'offerReview':
      return (
        <FundaraOfferPage
          navigation={navigation}
          offer={offer}
          loading={false}
          submitting={isSubmittingStep}
          error={!offer}
          onApply={() => void goNext()}
        />
      );
  }
}

export const EmptyPage = () => <Box flex={1} backgroundColor="bg" />;

/** Opens the verification when its step is reached, and continues when the user returns from it. */
function useVerification(
  flow: ReturnType<typeof useFundaraLineAcceptanceFlow>,
  navigation: ScreenProps<'FundaraOffer'>['navigation'],
) {
  const [i18n] = useI18n(offerStrings);
  const { showErrorToast } = useShowToast();
  const [launchedReference, setLaunchedReference] = useState<string>();
  const isReturning = useRef(false);
  const hasFailed = useRef(false);
  const isCurrent = flow.currentStepId === 'businessVerification';
  const { inquirerReferenceId: reference, kycRequirementStatus: status } = flow.currentStepContext;

  const goOn = useEffectEvent(() => {
    if (!isReturning.current) return;
    isReturning.current = false;
    // On the agreement step, continuing would accept the agreement without a press.
    if (isCurrent) void flow.goNext();
  });
  useEffect(() => navigation.addListener('focus', () => goOn()), [navigation]);

  const act = useEffectEvent(() => {
    if (status === WithdrawalRequirementStatus.Failed && !hasFailed.current) {
      hasFailed.current = true;
      leaveOffer(navigation, 'Now');
      showErrorToast(i18n.translate('FundaraOfferScreen.kycFailedToast'));
    }
    if (status !== WithdrawalRequirementStatus.Unknown) return;
    if (!reference) return flow.handleError();
    if (reference === launchedReference) return;
    setLaunchedReference(reference);
    isReturning.current = true;
    Observability.meter.increment({ name: 'fundara_line_kyc_launch' });
    navigation.navigate('FundaraLineKyc', { inquiryReference: reference });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the verification counts
  useEffect(() => {
    if (isCurrent) act();
  }, [isCurrent, status, reference]);

  return {
    isLaunched: !!reference && reference === launchedReference,
    isLeadingOn:
      status === WithdrawalRequirementStatus.Failed ||
      (status === WithdrawalRequirementStatus.Unknown && !!reference),
  };
}
