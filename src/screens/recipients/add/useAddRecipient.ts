import {
  useCreateTransferRecipientMutation,
  useUpdateTransferRecipientMutation,
} from '#api/banking/recipients';
import { useBusiness } from '#core/business';
import { useResultNavigation } from '#core/navigation';
import type { CreateTransferRecipientInput } from '#core/schema';
import { askBank } from '#core/submission';
import { useAddForm } from '../form/useAddForm';
import { useCreateOnce } from '../form/useCreateOnce';
import { useCreateDeliveryMethod } from '../payment-method/useCreateDeliveryMethod';
import { addRecipient, type Recipient } from '../recipientsCache';
import { useCleanUpRecipient } from './useCleanUpRecipient';

type Details = Omit<CreateTransferRecipientInput, 'clientMutationId'>;

/**
 * Creates a recipient and then their first payment method. A recipient whose method is refused is kept
 * for the next attempt, and deleted when the form is left.
 */
export function useAddRecipient() {
  const { businessId } = useBusiness();
  const { goBackWithResult } = useResultNavigation<'AddRecipient'>();
  const recipients = useCreateRecipient();
  const methods = useCreateDeliveryMethod((cache, method) => {
    const recipient = recipients.made();
    if (recipient) addRecipient(cache, businessId, recipient, method);
  });

  return useAddForm({
    logged: { source: 'useAddRecipientSubmission', thing: 'transfer recipient' },
    async save(formData) {
      const { name, nickname, recipientType } = formData;
      const recipient = await recipients.save({
        name,
        ...(nickname && { nickname }),
        recipientType,
      });
      if (recipient.status !== 'done')
        return { answer: recipient, operation: 'Create transfer recipient' };
      return {
        answer: await methods.save(recipient.made, formData),
        operation: 'Create transfer delivery method',
      };
    },
    onSaved: goBackWithResult,
    async takeBack() {
      const isUndone = await recipients.takeBack();
      if (isUndone) methods.forget();
      return isUndone;
    },
  });
}

function useCreateRecipient() {
  const [createRecipient] = useCreateTransferRecipientMutation();
  const [updateRecipient] = useUpdateTransferRecipientMutation();
  return useCreateOnce<Details, Recipient>({
    create: (details, clientMutationId) =>
      askBank(
        () => createRecipient({ variables: { input: { clientMutationId, ...details } } }),
        ({ transferRecipient }) => transferRecipient,
      ),
    update: ({ id }, { nickname = null, ...details }) =>
      askBank(
        () =>
          updateRecipient({
            variables: { input: { transferRecipientId: id, ...details, nickname } },
          }),
        ({ transferRecipient }) => transferRecipient,
      ),
    remove: useCleanUpRecipient(),
  });
}
