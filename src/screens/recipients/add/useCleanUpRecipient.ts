import { Observability } from '@ledgora/observability';
import { uuid } from '@ledgora/platform';
import { useDeleteTransferRecipientFromAddRecipientMutation } from '#api/banking/recipients';
import { forgetDeletedRecipient } from '../recipientsCache';

/** Deletes a recipient that never got a payment method. Nobody is told when that fails. */
export function useCleanUpRecipient() {
  const [deleteRecipient] = useDeleteTransferRecipientFromAddRecipientMutation();

  return async (findPending: () => Promise<{ id: string } | null | undefined>) => {
    const log = (step: string, message: string, error?: unknown) =>
      Observability.logger.error({ tags: ['usePendingRecipientCleanup', step], message, error });
    try {
      const transferRecipientId = (await findPending())?.id;
      if (!transferRecipientId) return;
      const { data } = await deleteRecipient({
        variables: { input: { clientMutationId: uuid(), transferRecipientId } },
        // A list that was loaded in between has them.
        update: forgetDeletedRecipient,
      });
      const answer = data?.deleteTransferRecipient;
      if (!answer) log('cleanupCreatedRecipient', 'Delete transfer recipient result unavailable');
      else if (answer.userErrors.length > 0)
        log('cleanupCreatedRecipient', 'Delete transfer recipient returned user errors');
    } catch (error) {
      log('cleanupPendingRecipient', 'Exception deleting pending transfer recipient', error);
    }
  };
}
