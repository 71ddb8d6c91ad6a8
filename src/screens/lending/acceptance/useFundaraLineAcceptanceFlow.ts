import { equal } from '@wry/equality';
import { useMemo, useState } from 'react';
import { isUserAuthCancelled } from '#core/errors';
import {
  type FundaraLineAcceptanceErrorCode,
  type FundaraLineAcceptanceFlowState,
  type FundaraLineAcceptanceStepId,
  fundaraLineAcceptanceStepDefinitions,
  getFundaraLineAcceptanceStepContext,
  getFundaraLineAcceptanceStepSequence,
  getNextFundaraLineAcceptanceStep,
  type StepActions,
  type StepResult,
} from './acceptanceSteps';
import { type FundaraOfferModel, mapFundaraOffer } from './offerModel';

interface Progress {
  stepId: FundaraLineAcceptanceStepId;
  errorCode?: FundaraLineAcceptanceErrorCode;
  hasCompletedAcceptance: boolean;
  /** The offer that the user has applied for, as they saw it. */
  appliedFor?: FundaraOfferModel;
}

interface FlowOptions {
  flowState: FundaraLineAcceptanceFlowState;
  actions?: StepActions;
  initialStepId?: FundaraLineAcceptanceStepId;
  /** Called when the user goes back from the first step. */
  onExit?(): void;
  /** Reloads the flow state. */
  refetch?(): Promise<unknown>;
}

/** Leads the user through the steps from an offer to the line of credit. */
export function useFundaraLineAcceptanceFlow({
  flowState,
  actions = {},
  initialStepId = 'offerReview',
  onExit,
  refetch,
}: FlowOptions) {
  const stepSequence = useMemo(() => getFundaraLineAcceptanceStepSequence(flowState), [flowState]);
  const [stored, setProgress] = useState<Progress>({
    stepId: initialStepId,
    hasCompletedAcceptance: false,
  });
  const progress = keepValid(stored, stepSequence, flowState);
  if (progress !== stored) setProgress(progress);
  const [isSubmittingStep, setSubmittingStep] = useState(false);
  const { stepId, errorCode, hasCompletedAcceptance } = progress;
  const definition = fundaraLineAcceptanceStepDefinitions[stepId];

  const change = (part: Partial<Progress>) => setProgress((latest) => ({ ...latest, ...part }));
  const moveTo = (next: FundaraLineAcceptanceStepId) =>
    change({ stepId: next, hasCompletedAcceptance: false });

  async function apply(result: StepResult) {
    switch (result.type) {
      case 'next': {
        const next = getNextFundaraLineAcceptanceStep(stepId, flowState);
        if (next === 'agreementReview') await refetch?.();
        if (!next) return;
        change({ appliedFor: mapFundaraOffer(flowState.offer) });
        moveTo(next);
        return;
      }
      case 'back': {
        const previous = stepSequence[stepSequence.indexOf(stepId) - 1];
        if (previous) moveTo(previous);
        else onExit?.();
        return;
      }
      case 'refetch':
        await refetch?.();
        return;
      case 'complete':
        change({ hasCompletedAcceptance: true });
        if (result.refetch) await refetch?.();
        return;
      case 'error':
        change({ hasCompletedAcceptance: false, errorCode: result.code });
    }
  }

  async function run(act: (actions: StepActions) => Promise<StepResult>) {
    change({ errorCode: undefined });
    setSubmittingStep(true);
    try {
      await apply(await act(actions));
    } catch (error) {
      // A user who cancelled the identity check needs no error message.
      if (!isUserAuthCancelled(error)) change({ errorCode: 'stepActionFailed' });
    } finally {
      setSubmittingStep(false);
    }
  }

  return {
    currentStepId: stepId,
    currentStepDefinition: definition,
    currentStepContext: useMemo(
      () => getFundaraLineAcceptanceStepContext(stepId, flowState),
      [stepId, flowState],
    ),
    stepSequence,
    errorCode,
    isSubmittingStep,
    /** True after the acceptance, until another step is opened. */
    hasCompletedAcceptance,
    goNext: () => run(definition.onNext),
    goBack: () => run(definition.onBack),
    goToStep(next: FundaraLineAcceptanceStepId) {
      if (stepSequence.includes(next))
        change({ stepId: next, errorCode: undefined, hasCompletedAcceptance: false });
    },
    /** Reports a failure outside a step. */
    handleError: () => change({ errorCode: 'stepActionFailed' }),
  };
}

/**
 * Reloaded data may remove the current step, or require one before it. Then the flow moves to the
 * step that is required now.
 */
function keepValid(
  progress: Progress,
  sequence: readonly FundaraLineAcceptanceStepId[],
  { offer }: FundaraLineAcceptanceFlowState,
): Progress {
  const { stepId, hasCompletedAcceptance, appliedFor } = progress;
  if (hasCompletedAcceptance) return progress;
  // The terms name neither limit nor cost, so the user has to see the new ones first.
  if (stepId === 'agreementReview' && appliedFor && !equal(appliedFor, mapFundaraOffer(offer)))
    return { ...progress, stepId: 'offerReview', errorCode: undefined };
  const landing = sequence.find((id) => id !== 'offerReview') ?? 'agreementReview';
  const isTooFar = stepId === 'agreementReview' && landing === 'businessVerification';
  if (!isTooFar && sequence.includes(stepId)) return progress;
  return { ...progress, stepId: landing, errorCode: undefined };
}
