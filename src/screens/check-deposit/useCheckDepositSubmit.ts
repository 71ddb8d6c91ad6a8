import type { FetchResult } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { useRefetchMoneyMovementQueries } from '#api';
import {
  useCreateCheckDepositMutation,
  useUpdateCheckDepositMutation,
} from '#api/banking/moveMoney';
import { isUserAuthCancelled } from '#core/errors';
import { CurrencyCode } from '#core/schema';
import { type Outcome, useSubmission } from '#core/submission';
import type { UploadedImages } from './useCheckDepositImages';

const keepErrors = { errorPolicy: 'all' } as const;

export interface CheckDeposit extends UploadedImages {
  /** One that the bank has sent back, in place of a new one. */
  checkDepositId?: string;
  bankAccountId: string;
  /** A decimal text such as "12.5". */
  amount: string;
  description: string;
}

/** Holds neither when the person gave up proving who they are. */
export interface CheckDepositResult {
  checkDepositId?: string;
  error?: {
    type: 'userError' | 'network';
    /** In the bank's words. */
    message?: string;
    code?: string;
  };
}
const lost: CheckDepositResult = { error: { type: 'network' } };

interface Payload {
  checkDeposit: { id: string } | null;
  userErrors: readonly { code: string | null; message: string }[];
}

function log(message: string, error: unknown, metadata?: Record<string, unknown>) {
  Observability.logger.error({
    tags: ['useCheckDepositSubmit', 'submitCheckDeposit'],
    message,
    error: error instanceof Error ? error : new Error(message),
    metadata,
  });
}

/** Hands a check to the bank once, however often it is tried. */
export function useCheckDepositSubmit() {
  const [create] = useCreateCheckDepositMutation(keepErrors);
  const [update] = useUpdateCheckDepositMutation(keepErrors);
  const refetchMoney = useRefetchMoneyMovementQueries();
  const { isSubmitting, pay } = useSubmission();

  async function send(
    { checkDepositId, amount, ...deposit }: CheckDeposit,
    idempotencyKey: string,
  ) {
    const input = {
      ...deposit,
      amount: { amount, currencyCode: CurrencyCode.Usd },
      idempotencyKey,
    };
    if (!checkDepositId) {
      const { data, errors } = await create({ variables: { input } });
      return resolveSubmitResult(data?.createCheckDeposit, errors);
    }
    const { data, errors } = await update({ variables: { input: { ...input, checkDepositId } } });
    return resolveSubmitResult(data?.updateCheckDeposit, errors);
  }

  /** Never throws. */
  async function submitCheckDeposit(asked: CheckDeposit): Promise<CheckDepositResult> {
    const deposit = { ...asked, description: asked.description.trim() };
    const { amount, ...others } = deposit;
    let result = lost;
    // 12.5 and 12.50 are the same amount.
    await pay({ ...others, cents: Math.round(Number(amount) * 100) }, async (payment) => {
      let outcome: Outcome = 'unknown';
      try {
        ({ result, outcome } = await send(deposit, payment.idempotencyKey));
      } catch (error) {
        if (isUserAuthCancelled(error)) {
          result = {};
          return outcome;
        }
        log('Exception submitting check deposit', error);
      }
      // Without an answer the check may be in the books all the same.
      if (outcome !== 'refused')
        void refetchMoney().catch((error) => {
          const { checkDepositId } = result;
          log('Exception refetching check deposit data', error, { checkDepositId });
        });
      return outcome;
    });
    return result;
  }

  return { loading: isSubmitting, submitCheckDeposit };
}

/** A reason that the bank names counts as a failure, even beside a deposit. */
function resolveSubmitResult(
  payload: Payload | null | undefined,
  graphQLErrors: FetchResult['errors'],
): { result: CheckDepositResult; outcome: Outcome } {
  const id = payload?.checkDeposit?.id;
  const userError = payload?.userErrors[0];
  if (userError) {
    const { message, code } = userError;
    return {
      result: {
        error: { type: 'userError', message: message || undefined, code: code ?? undefined },
      },
      outcome: id ? 'unknown' : 'refused',
    };
  }
  const hasErrors = !!graphQLErrors?.length;
  if (id) {
    if (hasErrors)
      log('Check deposit mutation returned id with GraphQL errors', undefined, {
        checkDepositId: id,
        graphQLErrors,
      });
    return { result: { checkDepositId: id }, outcome: 'done' };
  }
  log(
    hasErrors ? 'Check deposit mutation failed' : 'Check deposit mutation returned no id',
    new Error('Check deposit mutation did not return a check deposit id'),
    hasErrors ? { graphQLErrors } : undefined,
  );
  return { result: lost, outcome: 'unknown' };
}
