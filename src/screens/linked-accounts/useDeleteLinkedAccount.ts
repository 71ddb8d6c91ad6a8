import type { ApolloCache } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import {
  type DeleteLinkedAccountMutation,
  type LinkedAccountsScreenQuery,
  useRefetchAfterMutation,
} from '#api';
import {
  LinkedAccountsScreenDocument,
  useDeleteLinkedAccountMutation,
} from '#api/banking/externalAccounts';
import { ExternalAccountStatus } from '#components/accounts';
import { isUserAuthCancelled } from '#core/errors';
import { reportExternalAccountDelete, useSessionIds } from '#core/reports';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';

type Business = NonNullable<LinkedAccountsScreenQuery['business']>;

const joined = (errors: readonly { message: string }[]) =>
  errors.map(({ message }) => message).join(', ');

/** Every list leaves the account out at once, also when it can't be loaded again. */
function markAsRemoved(
  cache: ApolloCache<unknown>,
  { data }: { data?: DeleteLinkedAccountMutation | null },
) {
  const id = data?.deleteExternalAccountConnection?.externalAccount?.id;
  if (!id) return;
  cache.modify({
    id: cache.identify({ __typename: 'ExternalAccount', id }),
    fields: { status: () => ExternalAccountStatus.Removed },
  });
}

/** Ends the link to an account at another bank, one at a time. */
export function useDeleteLinkedAccount(business: Business | undefined) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const [deleteAccount] = useDeleteLinkedAccountMutation({
    fetchPolicy: 'no-cache',
    update: markAsRemoved,
  });
  const refetchAfterMutation = useRefetchAfterMutation();
  const { submit, isSubmitting } = useSubmission();
  const sessionIds = useSessionIds();
  const [hasFailed, setFailed] = useState(false);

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

  const reload = () =>
    void refetchAfterMutation({
      tags: ['LinkedAccountsScreen', 'handleDelete'],
      include: [LinkedAccountsScreenDocument],
    });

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
      reload();
    } catch (error) {
      if (isUserAuthCancelled(error)) return;
      fail(externalAccountId, error instanceof Error ? error.message : String(error), { error });
      // The bank may have deleted it all the same.
      reload();
    }
  }

  return {
    hasFailed,
    isDeleting: isSubmitting,
    deleteLinkedAccount: async (externalAccountId: string) => {
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(externalAccountId));
    },
  };
}
