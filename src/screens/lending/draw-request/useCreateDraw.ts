import { useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useBankingDrovanneProxyApolloClient, useRefetchMoneyMovementQueries } from '#api';
import { useFundaraLineCreateDrawRequestMutation } from '#api/bankingDrovanneProxy/lending';
import { useShowToast } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { TrancheKind } from '#core/schema';
import { askBank, type BankFailure, useSubmission } from '#core/submission';
import type { FundaraWithdrawDestination, FundaraWithdrawFlow } from './drawEligibility';
import { withdrawStrings } from './strings';
import { useDrawName } from './useDrawName';

interface DrawRequest {
  flow: FundaraWithdrawFlow;
  destination: FundaraWithdrawDestination;
  /** A plain number as text. */
  amount: string;
}

/** What makes a draw this one and no other. */
const identityOf = ({ destination, amount }: Omit<DrawRequest, 'flow'>) => ({
  draw: amount,
  to: destination.id,
});

/** Asks the bank for a draw, once, however often it is sent. */
export function useCreateDraw(onCreated: () => void) {
  const [i18n] = useI18n(withdrawStrings);
  const { formatCurrency } = useCurrency();
  const { showErrorToast, showSuccessToast } = useShowToast();
  const { isOpen } = useOwnScreen();
  const [create] = useFundaraLineCreateDrawRequestMutation();
  const { isSubmitting, isUnanswered, pay } = useSubmission();
  const nameOf = useDrawName();
  const client = useBankingDrovanneProxyApolloClient();
  const refetchMoney = useRefetchMoneyMovementQueries();

  function createDraw(request: DrawRequest) {
    const { flow, destination, amount } = request;
    const money = { amount, currencyCode: flow.availableBalance.currencyCode };
    return pay(
      identityOf(request),
      ({ idempotencyKey, startedAt }) => {
        const input = {
          amount: money,
          apr: flow.apr,
          destinationId: destination.id,
          idempotencyKey,
          kind: TrancheKind.Apr,
          // The same draw keeps its name, too.
          name: nameOf(new Date(startedAt)),
          remittanceRate: flow.remittanceRate,
        };
        return askBank(
          'createDrawRequest',
          () => create({ variables: { input } }),
          ({ tranche }) => tranche,
        );
      },
      (answer) => {
        if (answer.status === 'givenUp') return;
        // Whatever the answer says, the money may be drawn: then the limit tells it.
        void Promise.all([client.refetchQueries({ include: 'active' }), refetchMoney()]).catch(
          () => {},
        );
        if (answer.status !== 'done') return tellFailure(answer);
        // Whoever has closed the sheet and hears nothing draws the money again.
        if (isOpen()) return onCreated();
        const drawn = formatCurrency({
          value: amount,
          currency: money.currencyCode,
          form: 'short',
          precision: 2,
        });
        showSuccessToast(i18n.translate('FundaraWithdraw.submittedToast', { amount: drawn }));
      },
    );
  }

  function tellFailure({ userErrors: [reason], error }: BankFailure) {
    if (reason) return showErrorToast(reason.message);
    const message = `Create draw request ${error ? 'failed' : 'tranche unavailable'}`;
    Observability.logger.error({
      tags: ['FundaraWithdrawSheetScreen', 'submit'],
      message,
      error: error ?? new Error(message),
    });
    showErrorToast(i18n.translate('FundaraWithdraw.submitError'));
  }

  return {
    isSubmitting,
    createDraw,
    isUnanswered: (request: Omit<DrawRequest, 'flow'>) => isUnanswered(identityOf(request)),
  };
}
