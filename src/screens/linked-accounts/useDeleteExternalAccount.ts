import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { reportExternalAccountDelete, useSessionIds } from '#core/reports';
import { askToDelete, type BankAnswer, reasonOf, useSubmission } from '#core/submission';
import { use2FA } from '#identity';

interface Deletion {
  /** The screen, as logs name it. */
  screenName: string;
  failureMessage: string;
  accountType: 'external_account' | 'payee';
  business?: { id: string; ownerId: string };
  /** What the screen shows now. */
  listed: readonly { id: string }[];
  /** Asks the bank to delete it. */
  ask(id: string): Promise<BankAnswer>;
  /** The bank's list as it is now; throws when that can't be told. */
  load(): Promise<readonly { id: string }[]>;
  /** Shows on every screen what the bank has now. */
  refresh(): void;
}

/** Deletes an account at another bank, one at a time: one of the business's own, or a recipient with theirs. */
export function useDeleteExternalAccount({
  screenName,
  failureMessage,
  accountType,
  business,
  listed,
  ask,
  load,
  refresh,
}: Deletion) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { submit, isSubmitting } = useSubmission();
  const sessionIds = useSessionIds();
  const [failedId, setFailedId] = useState<string>();

  async function send(accountId: string) {
    setFailedId(undefined);
    const answer = await askToDelete(
      () => ask(accountId),
      async () => !(await load()).some(({ id }) => id === accountId),
    );
    if (answer.status === 'cancelled') return;
    refresh();
    const hasFailed = answer.status !== 'done';
    reportExternalAccountDelete({
      ...sessionIds,
      shopId: business?.ownerId,
      businessId: business?.id,
      accountType,
      accountId,
      actionSuccess: !hasFailed,
      errorMessage: hasFailed ? reasonOf(answer) : undefined,
    });
    if (!hasFailed) return;
    Observability.logger.error({
      tags: [screenName, 'handleDelete'],
      message: failureMessage,
      error: answer.error ?? (answer.graphQLErrors && new Error(reasonOf(answer))),
      metadata: { userErrors: answer.userErrors },
    });
    setFailedId(accountId);
  }

  return {
    // The account that could not be deleted may have gone since.
    hasFailed: listed.some(({ id }) => id === failedId),
    isDeleting: isSubmitting,
    async deleteAccount(accountId: string) {
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(accountId));
    },
  };
}
