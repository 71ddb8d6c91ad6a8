import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { announce } from '@ledgora/platform';
import { useState } from 'react';
import { reportExternalAccountDelete, useSessionIds } from '#core/reports';
import { askToDelete, type BankAnswer, reasonOf, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { linkedAccountsStrings } from './strings';

interface Deletion {
  /** The screen, as logs name it. */
  screenName: string;
  failureMessage: string;
  accountType: 'external_account' | 'payee';
  business?: { id: string; ownerId: string };
  /** The accounts or recipients that the screen shows now. */
  listed: readonly { id: string }[];
  /** Sends the deletion to the bank. */
  ask(id: string): Promise<BankAnswer>;
  /** Loads the bank's current list; throws if that fails. */
  load(): Promise<readonly { id: string }[]>;
  /** Reloads the list on every screen. */
  refresh(): void;
}

/** Deletes a linked account or a recipient, one at a time. */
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
  const [i18n] = useI18n(linkedAccountsStrings);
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
    // Others see that the row has gone.
    if (!hasFailed) return announce(i18n.translate('deleted'), { queue: true });
    Observability.logger.error({
      tags: [screenName, 'handleDelete'],
      message: failureMessage,
      error: answer.error ?? new Error(reasonOf(answer) || failureMessage),
      metadata: { userErrors: answer.userErrors },
    });
    setFailedId(accountId);
  }

  return {
    // The deletion may have succeeded after all: the message goes once the list no longer has the
    // account.
    hasFailed: listed.some(({ id }) => id === failedId),
    isDeleting: isSubmitting,
    async deleteAccount(accountId: string) {
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(accountId));
    },
  };
}
