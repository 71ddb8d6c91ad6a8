import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { type LinkedAccountsScreenQuery, useRefetchAfterMutation } from '#api';
import {
  LinkedAccountsScreenDocument,
  useDeleteLinkedAccountMutation,
} from '#api/banking/externalAccounts';
import { isUserAuthCancelled } from '#core/errors';
import { reportExternalAccountDelete, useSessionIds } from '#core/reports';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';

type Business = NonNullable<LinkedAccountsScreenQuery['business']>;

const joined = (errors: readonly { message: string }[]) =>
  errors.map(({ message }) => message).join(', ');

/** Ends the link to an account at another bank, one at a time. */
export function useDeleteLinkedAccount(business: Business | undefined) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const [deleteAccount] = useDeleteLinkedAccountMutation({ fetchPolicy: 'no-cache' });
  const refetchAfterMutation = useRefetchAfterMutation();
  const { submit, isSubmitting } = useSubmission();
  const sessionIds = useSessionIds();
  const [hasFailed, setFailed] = useState(false);
  /** The bank's list may come later, and still hold them until then. */
  const [deletedIds, setDeletedIds] = useState<readonly string[]>([]);

  const report = (accountId: string, errorMessage?: string) =>
    reportExternalAccountDelete({
      ...sessionIds,
      shopId: business?.ownerId,
      businessId: business?.id,
      accountType: 'external_account',
      accountId,
      actionSuccess: errorMessage === undefined,
      errorMessage,
    });

  function fail(accountId: string, errorMessage: string, logged: object) {
    Observability.logger.error({
      tags: ['LinkedAccountsScreen', 'handleDelete'],
      message: 'Failed to delete linked account',
      ...logged,
    });
    report(accountId, errorMessage);
    setFailed(true);
  }

  async function send(externalAccountId: string) {
    setFailed(false);
    try {
      const { data, errors = [] } = await deleteAccount({ variables: { externalAccountId } });
      const userErrors = data?.deleteExternalAccountConnection?.userErrors ?? [];
      if (errors.length > 0 || userErrors.length > 0)
        return fail(externalAccountId, joined(errors.length > 0 ? errors : userErrors), {
          error: errors.length > 0 ? new Error(joined(errors)) : undefined,
          metadata: { userErrors },
        });
      report(externalAccountId);
      setDeletedIds((ids) => [...ids, externalAccountId]);
      void refetchAfterMutation({
        tags: ['LinkedAccountsScreen', 'handleDelete'],
        include: [LinkedAccountsScreenDocument],
      });
    } catch (error) {
      if (isUserAuthCancelled(error)) return;
      fail(externalAccountId, error instanceof Error ? error.message : String(error), { error });
    }
  }

  return {
    deletedIds,
    hasFailed,
    isDeleting: isSubmitting,
    deleteLinkedAccount: async (externalAccountId: string) => {
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(externalAccountId));
    },
  };
}
