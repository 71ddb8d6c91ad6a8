import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import type { RecipientsScreenQuery } from '#api';
import { useDeleteTransferRecipientMutation } from '#api/banking/recipients';
import { isUserAuthCancelled } from '#core/errors';
import { reportExternalAccountDelete, useSessionIds } from '#core/reports';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { forgetDeletedRecipient } from '../recipientsCache';
import { useRefetchRecipients } from '../useRefetchRecipients';

type Business = NonNullable<RecipientsScreenQuery['business']>;

const tags = ['RecipientsScreen', 'handleDelete'];
const joined = (errors: readonly { message: string }[]) =>
  errors.map(({ message }) => message).join(', ');

/** Deletes a recipient, one at a time. */
export function useDeleteRecipient(business: Business | undefined) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const [deleteRecipient] = useDeleteTransferRecipientMutation({
    fetchPolicy: 'no-cache',
    update: forgetDeletedRecipient,
  });
  const refetchRecipients = useRefetchRecipients();
  const { submit, isSubmitting } = useSubmission();
  const sessionIds = useSessionIds();
  const [failedId, setFailedId] = useState<string>();

  const report = (accountId: string, errorMessage?: string) =>
    reportExternalAccountDelete({
      ...sessionIds,
      shopId: business?.ownerId,
      businessId: business?.id,
      accountType: 'payee',
      accountId,
      actionSuccess: errorMessage === undefined,
      errorMessage,
    });

  function fail(recipientId: string, errorMessage: string, details: object) {
    Observability.logger.error({ tags, message: 'Failed to delete recipient', ...details });
    report(recipientId, errorMessage);
    setFailedId(recipientId);
  }

  async function send(transferRecipientId: string) {
    setFailedId(undefined);
    try {
      const { data, errors = [] } = await deleteRecipient({ variables: { transferRecipientId } });
      refetchRecipients();
      const userErrors = data?.deleteTransferRecipient?.userErrors ?? [];
      if (errors.length > 0)
        return fail(transferRecipientId, joined(errors), {
          error: new Error(joined(errors)),
          metadata: { userErrors },
        });
      if (userErrors.length > 0)
        return fail(transferRecipientId, joined(userErrors), { metadata: { userErrors } });
      report(transferRecipientId);
    } catch (error) {
      if (isUserAuthCancelled(error)) return;
      refetchRecipients();
      fail(transferRecipientId, error instanceof Error ? error.message : String(error), { error });
    }
  }

  return {
    // They may be gone all the same: only the answer was lost.
    hasFailed: !!business?.transferRecipients.some(({ id }) => id === failedId),
    isDeleting: isSubmitting,
    async deleteRecipient(recipientId: string) {
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(recipientId));
    },
  };
}
