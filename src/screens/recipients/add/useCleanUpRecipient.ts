import { Observability } from '@ledgora/observability';
import { uuid } from '@ledgora/platform';
import { useDeleteTransferRecipientFromAddRecipientMutation } from '#api/banking/recipients';
import { askBank, askToDelete } from '#core/submission';
import { forgetDeletedRecipient } from '../recipientsCache';
import { useLoadRecipients } from '../useLoadRecipients';

/** Deletes a recipient that never got a payment method. Returns whether it is gone. */
export function useCleanUpRecipient() {
  const [deleteRecipient] = useDeleteTransferRecipientFromAddRecipientMutation();
  const loadRecipients = useLoadRecipients();

  return async ({ id: transferRecipientId }: { id: string }): Promise<boolean> => {
    const clientMutationId = uuid();
    const answer = await askToDelete(
      () =>
        askBank(
          () =>
            deleteRecipient({
              variables: { input: { clientMutationId, transferRecipientId } },
              // The list may have been reloaded in between, and then contains the recipient.
              update: forgetDeletedRecipient,
            }),
          ({ transferRecipient }) => transferRecipient,
        ),
      async () => !(await loadRecipients()).some(({ id }) => id === transferRecipientId),
    );
    if (answer.status === 'refused' || answer.status === 'unclear') {
      const { error, userErrors } = answer;
      const log = (step: string, message: string) =>
        Observability.logger.error({
          tags: ['usePendingRecipientCleanup', step],
          message,
          error: error ?? new Error(message),
        });
      if (error) log('cleanupPendingRecipient', 'Exception deleting pending transfer recipient');
      else if (userErrors.length > 0)
        log('cleanupCreatedRecipient', 'Delete transfer recipient returned user errors');
      else log('cleanupCreatedRecipient', 'Delete transfer recipient result unavailable');
    }
    return answer.status === 'done';
  };
}
