import type { RecipientsScreenQuery } from '#api';
import { useDeleteTransferRecipientMutation } from '#api/banking/recipients';
import { askBank } from '#core/submission';
import { useDeleteExternalAccount } from '#screens/linked-accounts';
import { forgetDeletedRecipient } from '../recipientsCache';
import { useLoadRecipients } from '../useLoadRecipients';
import { useRefetchRecipients } from '../useRefetchRecipients';

/** Deletes recipients, one at a time. */
export function useDeleteRecipient(business?: RecipientsScreenQuery['business']) {
  const [deleteRecipient] = useDeleteTransferRecipientMutation({
    fetchPolicy: 'no-cache',
    update: forgetDeletedRecipient,
  });
  return useDeleteExternalAccount({
    screenName: 'RecipientsScreen',
    failureMessage: 'Failed to delete recipient',
    accountType: 'payee',
    business: business ?? undefined,
    listed: business?.transferRecipients ?? [],
    ask: (transferRecipientId) =>
      askBank(
        () => deleteRecipient({ variables: { transferRecipientId } }),
        ({ transferRecipient }) => transferRecipient,
      ),
    load: useLoadRecipients(),
    refresh: useRefetchRecipients(),
  });
}
