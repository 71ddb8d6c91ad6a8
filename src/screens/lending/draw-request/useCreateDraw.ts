import { useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useRef } from 'react';
import { useBankingDrovanneProxyApolloClient, useRefetchMoneyMovementQueries } from '#api';
import { useFundaraLineCreateDrawRequestMutation } from '#api/bankingDrovanneProxy/lending';
import { useAsk } from '#components/dialogs';
import { useTellResult } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { TrancheKind } from '#core/schema';
import {
  askBank,
  type BankFailure,
  blockNavigation,
  useReloading,
  useSubmission,
} from '#core/submission';
import type { Money } from '../line/lineOfCreditAccount';
import { useLoadDraws } from '../line/useLoadDraws';
import type { FundaraWithdrawDestination, FundaraWithdrawFlow } from './drawEligibility';
import { drawFailureStrings, withdrawStrings } from './strings';
import { useDrawName } from './useDrawName';
import { findAmong, useUnansweredDraws } from './useUnansweredDraws';

export interface DrawRequest {
  flow: FundaraWithdrawFlow;
  destination: FundaraWithdrawDestination;
  amount: number;
}

/** Two requests with the same amount and destination are attempts at the same draw. */
const identityOf = ({ destination, amount }: Omit<DrawRequest, 'flow'>) => ({
  draw: amount,
  to: destination.id,
});

/** Requests a draw from the bank. Retries don't draw the money twice. */
export function useCreateDraw(onCreated: (drawn: Money) => void) {
  const [i18n] = useI18n(withdrawStrings);
  const [failures] = useI18n(drawFailureStrings);
  const { formatMoney } = useCurrency();
  const tellResult = useTellResult();
  const ask = useAsk();
  const { isOpen, close } = useOwnScreen();
  const [create] = useFundaraLineCreateDrawRequestMutation({ errorPolicy: 'all' });
  const { isSubmitting, isUnanswered, pay } = useSubmission();
  const nameOf = useDrawName();
  const client = useBankingDrovanneProxyApolloClient();
  const refetchMoney = useRefetchMoneyMovementQueries();
  const loadAllDraws = useLoadDraws();
  const unanswered = useUnansweredDraws();
  /** The ids of the draws that the bank's list shows as failed. */
  const failedDraws = useRef<ReadonlySet<string>>(new Set());
  /** The ids of the draws that existed before this one. */
  const earlierDraws = useRef<ReadonlySet<string>>(new Set());
  /** Whether the list of draws shows that the last attempt failed. */
  const isKnownMissing = useRef(false);

  const { reload, isUpToDate } = useReloading(async () => {
    const answers = await client.refetchQueries({ include: 'active' });
    if (answers.some(({ data, errors }) => errors?.length || !data?.toravelAccount))
      throw new Error('The line of credit could not be loaded');
  });

  async function loadDraws() {
    const draws = await loadAllDraws();
    const failed = draws.filter(({ failureReason }) => failureReason);
    failedDraws.current = new Set(failed.map(({ id }) => id));
    return draws;
  }

  /**
   * Whether another draw may be reviewed. If an earlier one turns out to have succeeded, or the bank's data can't
   * be loaded, the user is told instead.
   */
  async function prepareDraw(): Promise<boolean> {
    try {
      const [draws, isKnown] = await Promise.all([loadDraws(), isUpToDate()]);
      if (!isKnown) throw new Error('What is left to draw could not be loaded');
      const made = unanswered.findMade(draws);
      if (made) await createDraw(made.request, made.madeId);
      earlierDraws.current = new Set(draws.map(({ id }) => id));
      return !made;
    } catch (error) {
      if (isOpen()) tellFailure({ status: 'refused', userErrors: [], error });
      return false;
    }
  }

  /** `madeId`: the bank already has the draw, so only its success is shown. */
  function createDraw(request: DrawRequest, madeId?: string) {
    const { flow, destination, amount } = request;
    const money = { amount: String(amount), currencyCode: flow.availableBalance.currencyCode };
    const sent = { request, earlier: earlierDraws.current, sentAt: Date.now() };
    /** For the log, when the answer is unclear. */
    let missing = 'result';
    return pay(
      identityOf(request),
      async ({ idempotencyKey, startedAt }) => {
        if (madeId) return { status: 'done', made: madeId };
        const input = {
          amount: money,
          apr: flow.apr,
          destinationId: destination.id,
          idempotencyKey,
          kind: TrancheKind.Apr,
          // A retry sends the same name.
          name: nameOf(new Date(startedAt)),
          remittanceRate: flow.remittanceRate,
        };
        return askBank(
          () => create({ variables: { input } }),
          ({ tranche }) => {
            missing = 'tranche';
            return tranche?.id;
          },
        );
      },
      (answer) => {
        if (answer.status === 'cancelled') return;
        // Even after a failure the money may have been drawn.
        void reload();
        void refetchMoney().catch(() => {});
        if (answer.status !== 'done') {
          // Also after a refusal: the network may have sent the request twice, and the bank refused the second.
          unanswered.remember(sent);
          return tellFailure(answer, missing, isKnownMissing.current);
        }
        unanswered.forget(sent, answer.made);
        // The bank repeats its answer to a lost request, but has refused that draw since. The next one is new.
        if (failedDraws.current.has(answer.made)) {
          tellResult('failure', i18n.translate('FundaraWithdraw.submitError'));
          return close();
        }
        // Shown even if the sheet was closed: otherwise the user would draw the money again.
        if (isOpen()) return onCreated(money);
        const drawn = formatMoney(money, 2);
        tellResult('success', `${i18n.translate('FundaraWithdraw.submittedTitle')} · ${drawn}`);
      },
      {
        async find({ startedAt }) {
          isKnownMissing.current = false;
          const made = findAmong(await loadDraws(), sent);
          // If an earlier sheet began the payment, its draw may be among the earlier ones.
          if (!made && startedAt < sent.sentAt)
            throw new Error('Nobody can tell it from earlier draws');
          isKnownMissing.current = !made;
          return made;
        },
      },
    );
  }

  function tellFailure(failure: BankFailure, missing?: string, isKnownMissing = false) {
    const { status, isAccessDenied, userErrors, graphQLErrors } = failure;
    const text = userErrors[0]?.message ?? i18n.translate('FundaraWithdraw.submitError');
    if (status === 'unclear' && !isAccessDenied && !isKnownMissing) void tellUnclear(text);
    else tellResult('failure', text);
    if (userErrors.length > 0) return;
    const error = failure.error ?? graphQLErrors?.[0];
    const message = `Create draw request ${error ? 'failed' : `${missing} unavailable`}`;
    Observability.logger.error({
      tags: ['FundaraWithdrawSheetScreen', 'submit'],
      message,
      error: error ?? new Error(message),
    });
  }

  /** Uses a dialog, because the text is too long for a toast. */
  async function tellUnclear(text: string) {
    const unblock = blockNavigation();
    await ask({
      title: failures.translate('title'),
      body: `${text}\n${failures.translate('unclear')}`,
      actions: [{ answer: 'ok', label: failures.translate('dismiss'), variant: 'tertiary' }],
    });
    unblock();
  }

  return {
    isSubmitting,
    prepareDraw,
    createDraw,
    isUnanswered: (request: Omit<DrawRequest, 'flow'>) => isUnanswered(identityOf(request)),
  };
}
