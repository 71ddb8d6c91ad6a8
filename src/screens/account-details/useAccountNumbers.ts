import { Observability } from '@ledgora/observability';
import { monotonicClock } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useBankingApolloClient } from '#api';
import { SensitiveAccountDetailsDocument } from '#api/banking/accounts';
import { isUserAuthCancelled } from '#core/errors';
import { reportViewAccountNumbers, useSessionIds } from '#core/reports';
import { use2FA } from '#identity';

export type AccountNumbers =
  /** The user has to set up two-step authentication first. */
  | { status: 'locked' }
  | { status: 'loading' }
  | { status: 'failed'; error: unknown; retry(): Promise<void> }
  | { status: 'ready'; accountNumber: string; routingNumber: string };

interface Answer {
  accountId: string;
  numbers?: { accountNumber: string; routingNumber: string };
  error?: unknown;
}

/**
 * Loads the full numbers of an account. They are kept in this hook's state only: not in a cache,
 * storage or a log. `onCancel` runs when the user cancels the identity check, and returns whether it
 * has closed the page.
 */
export function useAccountNumbers(accountId: string, onCancel: () => boolean): AccountNumbers {
  const client = useBankingApolloClient();
  const { tfaEnabled } = use2FA();
  const ids = useSessionIds();
  const [answer, setAnswer] = useState<Answer>();
  /** The latest request. Answers to earlier ones are ignored. */
  const latest = useRef<symbol>(undefined);

  async function load() {
    const request = Symbol();
    latest.current = request;
    const isWanted = () => latest.current === request;
    const start = monotonicClock.now();
    let status = 'error';
    try {
      const { data, errors } = await client.query({
        query: SensitiveAccountDetailsDocument,
        variables: { bankAccountId: accountId },
        fetchPolicy: 'no-cache',
      });
      const numbers = data?.business?.bankAccount?.sensitiveAccountDetails;
      if (errors?.length || !numbers)
        throw new Error(errors?.[0]?.message ?? 'The answer holds no numbers');
      status = 'success';
      if (isWanted()) setAnswer({ accountId, numbers });
    } catch (error) {
      if (isUserAuthCancelled(error)) {
        if (isWanted() && !onCancel()) setAnswer({ accountId, error });
        return;
      }
      Observability.logger.error({
        tags: ['useAccountNumbers'],
        message: 'Failed to load account numbers',
        error,
      });
      if (isWanted()) setAnswer({ accountId, error });
    } finally {
      const duration = Math.round((monotonicClock.now() - start) / 10) / 100;
      reportViewAccountNumbers({ ...ids, duration, status });
    }
  }
  const loadNow = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another account has other numbers.
  useEffect(() => {
    if (tfaEnabled) void loadNow();
    return () => {
      latest.current = undefined;
    };
  }, [accountId, tfaEnabled]);

  if (!tfaEnabled) return { status: 'locked' };
  if (answer?.accountId !== accountId) return { status: 'loading' };
  if (answer.numbers) return { status: 'ready', ...answer.numbers };
  return { status: 'failed', error: answer.error, retry: load };
}
