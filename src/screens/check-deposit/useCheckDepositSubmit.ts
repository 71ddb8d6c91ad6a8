import { Observability } from '@ledgora/observability';
import { useRefetchMoneyMovementQueries } from '#api';
import {
  useCreateCheckDepositMutation,
  useUpdateCheckDepositMutation,
} from '#api/banking/moveMoney';
import { CurrencyCode } from '#core/schema';
import { askBank, type BankAnswer } from '#core/submission';
import type { UploadedImages } from './useCheckDepositImages';

const keepErrors = { errorPolicy: 'all' } as const;

export interface CheckDeposit extends UploadedImages {
  /** The returned deposit to correct; undefined for a new deposit. */
  checkDepositId?: string;
  bankAccountId: string;
  /** A decimal text such as "12.5". */
  amount: string;
  description: string;
}
type Answer = BankAnswer<{ id: string; amount: { amount: string } }>;

function log(message: string, error?: unknown, metadata?: Record<string, unknown>) {
  Observability.logger.error({
    tags: ['useCheckDepositSubmit', 'submitCheckDeposit'],
    message,
    error: error instanceof Error ? error : new Error(message),
    metadata,
  });
}

/** Submits a check deposit to the bank. */
export function useCheckDepositSubmit() {
  const [create, creation] = useCreateCheckDepositMutation(keepErrors);
  const [update, correction] = useUpdateCheckDepositMutation(keepErrors);
  const refetchMoney = useRefetchMoneyMovementQueries();

  async function submitCheckDeposit(
    { checkDepositId, amount, ...deposit }: CheckDeposit,
    idempotencyKey: string,
  ): Promise<Answer> {
    const input = {
      ...deposit,
      amount: { amount, currencyCode: CurrencyCode.Usd },
      idempotencyKey,
    };
    const answer = checkDepositId
      ? await askBank(
          () => update({ variables: { input: { ...input, checkDepositId } } }),
          ({ checkDeposit }) => checkDeposit,
        )
      : await askBank(
          () => create({ variables: { input } }),
          ({ checkDeposit }) => checkDeposit,
        );
    logTrouble(answer);
    // Even without a success the bank may have recorded the check.
    if (answer.status !== 'cancelled')
      void refetchMoney().catch((error) => {
        const id = answer.status === 'done' ? answer.made.id : undefined;
        log('Exception refetching check deposit data', error, { checkDepositId: id });
      });
    return answer;
  }

  return { loading: creation.loading || correction.loading, submitCheckDeposit };
}

function logTrouble(answer: Answer) {
  if (answer.status === 'cancelled') return;
  const { graphQLErrors } = answer;
  if (answer.status === 'done') {
    if (graphQLErrors)
      log('Check deposit mutation returned id with GraphQL errors', undefined, {
        checkDepositId: answer.made.id,
        graphQLErrors,
      });
  } else if (answer.error) log('Exception submitting check deposit', answer.error);
  else if (answer.userErrors.length === 0)
    log(
      `Check deposit mutation ${graphQLErrors ? 'failed' : 'returned no id'}`,
      new Error('Check deposit mutation did not return a check deposit id'),
      graphQLErrors && { graphQLErrors },
    );
}
