import { Observability } from '@ledgora/observability';
import { uuid } from '@ledgora/platform';
import { useBankingApolloClient } from '#api';
import { useDeleteTransferRecipientFromAddRecipientMutation } from '#api/banking/recipients';
import { removeRecipient } from '../recipientsCache';

/** Deletes a recipient that never got a payment method. Nobody is told when that fails. */
export function useCleanUpRecipient() {
  const { cache } = useBankingApolloClient();
  const [deleteRecipient] = useDeleteTransferRecipientFromAddRecipientMutation();

  return async (transferRecipientId: string) => {
    const log = (step: string, message: string, error?: unknown) =>
      Observability.logger.error({ tags: ['usePendingRecipientCleanup', step], message, error });
    try {
      const { data } = await deleteRecipient({
        variables: { input: { clientMutationId: uuid(), transferRecipientId } },
      });
      const answer = data?.deleteTransferRecipient;
      if (!answer) log('cleanupCreatedRecipient', 'Delete transfer recipient result unavailable');
      else if (answer.userErrors.length > 0)
        log('cleanupCreatedRecipient', 'Delete transfer recipient returned user errors');
      // A list that was loaded in between has them.
      else removeRecipient(cache, transferRecipientId);
    } catch (error) {
      log('cleanupPendingRecipient', 'Exception deleting pending transfer recipient', error);
    }
  };
}
