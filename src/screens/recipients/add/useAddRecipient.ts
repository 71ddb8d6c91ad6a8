import {
  useCreateTransferRecipientMutation,
  useUpdateTransferRecipientMutation,
} from '#api/banking/recipients';
import { useBusiness } from '#core/business';
import { useResultNavigation } from '#core/navigation';
import type { CreateTransferRecipientInput } from '#core/schema';
import { useAddForm } from '../form/useAddForm';
import { useCreateOnce } from '../form/useCreateOnce';
import { useTellFailure } from '../form/useTellFailure';
import {
  toSelectionResult,
  useCreateDeliveryMethod,
} from '../payment-method/useCreateDeliveryMethod';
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
  const tellFailure = useTellFailure('useAddRecipientSubmission');
  const cleanUpRecipient = useCleanUpRecipient();
  const recipients = useCreateRecipient();
  const createDeliveryMethod = useCreateDeliveryMethod((cache, method) => {
    const recipient = recipients.made();
    if (recipient) addRecipient(cache, businessId, recipient, method);
  });

  return useAddForm({
    async save(formData) {
      const { name, nickname, recipientType } = formData;
      const created = await recipients.save({ name, ...(nickname && { nickname }), recipientType });
      if (created.userErrors?.length) return { userErrors: created.userErrors };
      if (!created.made) return tellFailure('Create transfer recipient result unavailable');

      const method = await createDeliveryMethod(created.made.id, formData);
      if (method.userErrors?.length) return { userErrors: method.userErrors };
      if (!method.made) return tellFailure('Create transfer delivery method result unavailable');

      return { result: toSelectionResult(created.made, method.made, formData) };
    },
    onException: (error) => tellFailure('Exception adding transfer recipient', error),
    onSaved: goBackWithResult,
    cleanUp: () => cleanUpRecipient(recipients.giveUp),
  });
}

function useCreateRecipient() {
  const [createRecipient] = useCreateTransferRecipientMutation();
  const [updateRecipient] = useUpdateTransferRecipientMutation();
  return useCreateOnce<Details, Recipient>({
    async create(details, clientMutationId) {
      const { data } = await createRecipient({
        variables: { input: { clientMutationId, ...details } },
      });
      const answer = data?.createTransferRecipient;
      return { made: answer?.transferRecipient, userErrors: answer?.userErrors };
    },
    async update({ id }, { nickname = null, ...details }) {
      const { data } = await updateRecipient({
        variables: { input: { transferRecipientId: id, ...details, nickname } },
      });
      const answer = data?.updateTransferRecipient;
      return { made: answer?.transferRecipient, userErrors: answer?.userErrors };
    },
  });
}
