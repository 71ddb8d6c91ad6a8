import { useDeleteTransferDeliveryMethodsMutation } from '#api/banking/recipients';
import { askBank, askToDelete } from '#core/submission';
import { removeDeliveryMethods } from '../recipientsCache';
import { useLoadRecipient } from '../useLoadRecipients';

/** Deletes payment methods of a recipient, all of them or none. */
export function useDeleteMethods() {
  const [deleteMethods] = useDeleteTransferDeliveryMethodsMutation();
  const loadRecipient = useLoadRecipient();
  return (recipientId: string, ids: string[]) =>
    askToDelete(
      () =>
        askBank(
          () =>
            deleteMethods({
              variables: { transferDeliveryMethodIds: ids },
              update(cache, { data }) {
                const deleted = data?.deleteTransferDeliveryMethods?.transferDeliveryMethods ?? [];
                removeDeliveryMethods(
                  cache,
                  recipientId,
                  deleted.map(({ id }) => id),
                );
              },
            }),
          ({ transferDeliveryMethods: deleted }) => (deleted?.length ? deleted : undefined),
        ),
      async () => {
        const { deliveryMethods } = await loadRecipient({ recipientId });
        return !deliveryMethods.some(({ id }) => ids.includes(id));
      },
    );
}
