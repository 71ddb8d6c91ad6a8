import type { ApolloCache } from '@apollo/client';
import {
  useCreateTransferDeliveryMethodMutation,
  useUpdateTransferDeliveryMethodMutation,
} from '#api/banking/recipients';
import type { RecipientSelectionResult } from '#components/transfers';
import type { CreateTransferDeliveryMethodInput } from '#core/schema';
import { askBank, type BankAnswer } from '#core/submission';
import type { RecipientFormData } from '../form/recipientForm';
import { useCreateOnce } from '../form/useCreateOnce';
import type { DeliveryMethod, Recipient } from '../recipientsCache';
import { getDeliveryMethodInput } from './deliveryMethodInput';
import { useDeleteMethods } from './useDeleteMethods';

type Details = Omit<CreateTransferDeliveryMethodInput, 'clientMutationId'>;
interface CreatedMethod extends DeliveryMethod {
  recipientId: string;
}

/**
 * Adds the form's payment method to a recipient, only once however often the form is submitted.
 * `keep` writes it to the cached lists.
 */
export function useCreateDeliveryMethod(
  keep: (cache: ApolloCache<unknown>, method: DeliveryMethod, recipientId: string) => void,
) {
  const [createMethod] = useCreateTransferDeliveryMethodMutation();
  const [updateMethod] = useUpdateTransferDeliveryMethodMutation();
  const deleteMethods = useDeleteMethods();
  const methods = useCreateOnce<Details, CreatedMethod>({
    create: (details, clientMutationId) =>
      askBank(
        () =>
          createMethod({
            variables: { input: { ...details, clientMutationId } },
            update(cache, { data }) {
              const { transferDeliveryMethod: method, userErrors } =
                data?.createTransferDeliveryMethod ?? {};
              if (method && !userErrors?.length) keep(cache, method, details.transferRecipientId);
            },
          }),
        ({ transferDeliveryMethod: method }) =>
          method && { ...method, recipientId: details.transferRecipientId },
      ),
    update: ({ id }, { transferRecipientId: recipientId, ...details }) =>
      askBank(
        () => updateMethod({ variables: { input: { ...details, transferDeliveryMethodId: id } } }),
        ({ transferDeliveryMethod: method }) => method && { ...method, recipientId },
      ),
    remove: async ({ id, recipientId }) =>
      (await deleteMethods(recipientId, [id])).status === 'done',
  });

  return {
    ...methods,
    /** Returns the recipient with the new payment method. */
    async save(
      { id, name, nickname = null, recipientType }: Omit<Recipient, '__typename'>,
      formData: RecipientFormData,
    ): Promise<BankAnswer<RecipientSelectionResult>> {
      const details = { ...getDeliveryMethodInput(formData), transferRecipientId: id };
      const answer = await methods.save(details);
      if (answer.status !== 'done') return answer;
      const { id: deliveryMethodId, kind: deliveryMethodKind, accountNumberLast4 } = answer.made;
      return {
        status: 'done',
        made: {
          id,
          name,
          nickname,
          recipientType,
          deliveryMethodId,
          deliveryMethodKind,
          accountNumberLast4: accountNumberLast4 ?? formData.accountNumber.slice(-4),
        },
      };
    },
  };
}
