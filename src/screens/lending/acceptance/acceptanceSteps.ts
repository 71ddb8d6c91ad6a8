import type { FundaraLineAcceptanceFlowStateQuery, FundaraLineOfferFragment } from '#api';
import { WithdrawalRequirementStatus } from '#core/schema';
import { getFundaraLineOffer } from './offerModel';

export type ProposalAccount = NonNullable<FundaraLineAcceptanceFlowStateQuery['toravelAccount']>;
type KycRequirement = NonNullable<ProposalAccount['kycRequirements']>[number];

export type FundaraLineAcceptanceStepId =
  'offerReview' | 'businessVerification' | 'agreementReview';

/** What the bank knows about the offer and its acceptance. */
export interface FundaraLineAcceptanceFlowState {
  offer: FundaraLineOfferFragment;
  kycRequirement: KycRequirement | null;
  agreementDetails: ProposalAccount['agreementDetails'];
}

export type FundaraLineAcceptanceErrorCode = 'requiredActionMissing' | 'stepActionFailed';

export type StepResult =
  | { type: 'next' | 'back' | 'refetch' }
  | { type: 'complete'; refetch: boolean }
  | { type: 'error'; code: FundaraLineAcceptanceErrorCode };

export interface StepActions {
  /** Accepts the agreement. Rejects unless the bank has opened the line of credit. */
  activateAccount?(): Promise<void>;
}

interface StepDefinition {
  id: FundaraLineAcceptanceStepId;
  onNext(actions: StepActions): Promise<StepResult>;
  onBack(actions: StepActions): Promise<StepResult>;
}

const onBack = async (): Promise<StepResult> => ({ type: 'back' });

export const fundaraLineAcceptanceStepDefinitions: Record<
  FundaraLineAcceptanceStepId,
  StepDefinition
> = {
  offerReview: { id: 'offerReview', onBack, onNext: async () => ({ type: 'next' }) },
  businessVerification: {
    id: 'businessVerification',
    onBack,
    onNext: async () => ({ type: 'refetch' }),
  },
  agreementReview: {
    id: 'agreementReview',
    onBack,
    async onNext({ activateAccount }) {
      if (!activateAccount) return { type: 'error', code: 'requiredActionMissing' };
      await activateAccount();
      return { type: 'complete', refetch: true };
    },
  },
};

/** While a verification is being checked, the user may continue. */
const isDealtWith = ({ status }: KycRequirement) =>
  status === WithdrawalRequirementStatus.Passed || status === WithdrawalRequirementStatus.Pending;

export function getFundaraLineAcceptanceFlowState(
  account: ProposalAccount,
): FundaraLineAcceptanceFlowState {
  const requirements = account.kycRequirements ?? [];
  return {
    offer: getFundaraLineOffer(account),
    // An open requirement counts before all others, because it blocks the line of credit.
    kycRequirement:
      requirements.find((requirement) => !isDealtWith(requirement)) ?? requirements[0] ?? null,
    agreementDetails: account.agreementDetails,
  };
}

const openRequirement = ({ kycRequirement }: FundaraLineAcceptanceFlowState) =>
  kycRequirement && !isDealtWith(kycRequirement) ? kycRequirement : undefined;

/** Returns the steps that this business has to complete. */
export const getFundaraLineAcceptanceStepSequence = (
  flowState: FundaraLineAcceptanceFlowState,
): FundaraLineAcceptanceStepId[] =>
  openRequirement(flowState)
    ? ['offerReview', 'businessVerification', 'agreementReview']
    : ['offerReview', 'agreementReview'];

export function getNextFundaraLineAcceptanceStep(
  stepId: FundaraLineAcceptanceStepId,
  flowState: FundaraLineAcceptanceFlowState,
): FundaraLineAcceptanceStepId | undefined {
  const sequence = getFundaraLineAcceptanceStepSequence(flowState);
  const place = sequence.indexOf(stepId);
  return place < 0 ? undefined : sequence[place + 1];
}

export interface StepContext {
  offer?: FundaraLineOfferFragment;
  agreementDetails?: ProposalAccount['agreementDetails'];
  inquirerReferenceId?: string | null;
  kycRequirementStatus?: WithdrawalRequirementStatus;
}

/** Returns the data that a step shows. */
export function getFundaraLineAcceptanceStepContext(
  stepId: FundaraLineAcceptanceStepId,
  flowState: FundaraLineAcceptanceFlowState,
): StepContext {
  const { offer, agreementDetails } = flowState;
  if (stepId === 'offerReview') return { offer };
  if (stepId === 'agreementReview') return agreementDetails ? { agreementDetails } : {};
  const requirement = openRequirement(flowState);
  if (!requirement) return {};
  const { inquirerReferenceId, status } = requirement;
  return { inquirerReferenceId, kycRequirementStatus: status };
}
