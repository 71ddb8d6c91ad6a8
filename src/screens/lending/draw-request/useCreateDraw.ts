import type { ObservableQuery } from '@apollo/client';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useRef } from 'react';
import { useBankingDrovanneProxyApolloClient, useRefetchMoneyMovementQueries } from '#api';
import { useFundaraLineCreateDrawRequestMutation } from '#api/bankingDrovanneProxy/lending';
import { useShowToast } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { TrancheKind } from '#core/schema';
import { type Outcome, useSubmission } from '#core/submission';
import type { FundaraWithdrawDestination, FundaraWithdrawFlow } from './drawEligibility';
import { withdrawStrings } from './strings';
import { useDrawName } from './useDrawName';

interface DrawRequest {
  flow: FundaraWithdrawFlow;
  destination: FundaraWithdrawDestination;
  /** A plain number as text. */
  amount: string;
}

/** Asks the bank for a draw, once, however often it is sent. */
export function useCreateDraw(onCreated: () => void) {
  const [i18n] = useI18n(withdrawStrings);
  const { showErrorToast, showSuccessToast } = useShowToast();
  const { isOpen } = useOwnScreen();
  const [create] = useFundaraLineCreateDrawRequestMutation();
  const { isSubmitting, pay } = useSubmission();
  const nameOf = useDrawName();
  const refetchLending = useRefetchLending();
  const refetchMoney = useRefetchMoneyMovementQueries();
  /** The draw of which every attempt was refused. One whose answer was lost may have been made. */
  const refused = useRef<{ inputs: object; startedAt: number }>(undefined);

  function fail(message: string, error: unknown = new Error(message)): Outcome {
    Observability.logger.error({
      tags: ['FundaraWithdrawSheetScreen', 'submit'],
      message,
      error,
    });
    showErrorToast(i18n.translate('FundaraWithdraw.submitError'));
    // The money may be drawn all the same: then it stands among the draws.
    void refetchLending(({ queryName }) => queryName === 'FundaraLineAccountOverview').catch(
      () => {},
    );
    return 'unknown';
  }

  async function createDraw({ flow, destination, amount }: DrawRequest) {
    const inputs = { draw: amount, to: destination.id };
    const pressedAt = Date.now();
    await pay(inputs, async ({ idempotencyKey, startedAt }) => {
      const isFirstAttempt = startedAt >= pressedAt;
      const wasOnlyRefused = isFirstAttempt || refused.current?.startedAt === startedAt;
      refused.current = undefined;
      const answer = await create({
        variables: {
          input: {
            amount: { amount, currencyCode: flow.availableBalance.currencyCode },
            apr: flow.apr,
            destinationId: destination.id,
            idempotencyKey,
            kind: TrancheKind.Apr,
            // The same draw keeps its name, too.
            name: nameOf(new Date(startedAt)),
            remittanceRate: flow.remittanceRate,
          },
        },
      }).catch((error: unknown) => ({ data: undefined, errors: [error] }));
      const result = answer.data?.createDrawRequest;
      const [userError] = result?.userErrors ?? [];
      if (userError) {
        showErrorToast(userError.message);
        if (wasOnlyRefused) refused.current = { inputs, startedAt };
        return 'unknown';
      }
      if (result?.tranche?.id) {
        // Whoever has closed the sheet and hears nothing draws the money again.
        if (isOpen()) onCreated();
        else showSuccessToast(i18n.translate('FundaraWithdraw.submittedTitle'));
        // The draw stands whatever becomes of this.
        void Promise.all([refetchLending(), refetchMoney()]).catch(() => {});
        return 'done';
      }
      if (answer.errors?.length) return fail('Create draw request failed', answer.errors[0]);
      return fail(`Create draw request ${result ? 'tranche' : 'result'} unavailable`);
    });
  }

  return {
    isSubmitting,
    createDraw,
    /** A draw that was refused keeps its key for as long as it is looked at. */
    async forgetRefused() {
      const draw = refused.current;
      refused.current = undefined;
      if (draw) await pay(draw.inputs, async () => 'refused');
    },
  };
}

/** Loads again what the open screens show of the line of credit. */
function useRefetchLending() {
  const client = useBankingDrovanneProxyApolloClient();
  return (isMeant: (query: ObservableQuery) => boolean = () => true) =>
    client.refetchQueries({ include: 'active', onQueryUpdated: isMeant });
}
