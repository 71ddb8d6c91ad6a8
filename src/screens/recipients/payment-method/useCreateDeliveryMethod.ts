import type { ApolloCache } from '@apollo/client';
import {
  useCreateTransferDeliveryMethodMutation,
  useUpdateTransferDeliveryMethodMutation,
} from '#api/banking/recipients';
import type { RecipientSelectionResult } from '#components/transfers';
import type { CreateTransferDeliveryMethodInput } from '#core/schema';
import type { RecipientFormData } from '../form/recipientForm';
import { useCreateOnce } from '../form/useCreateOnce';
import type { DeliveryMethod, Recipient } from '../recipientsCache';
import { getDeliveryMethodInput } from './deliveryMethodInput';

type Details = Omit<CreateTransferDeliveryMethodInput, 'clientMutationId'>;

/** Gives a recipient the payment method of a form, once. `keep` puts it into the lists. */
export function useCreateDeliveryMethod(
  keep: (cache: ApolloCache<unknown>, method: DeliveryMethod, recipientId: string) => void,
) {
  const [createMethod] = useCreateTransferDeliveryMethodMutation();
  const [updateMethod] = useUpdateTransferDeliveryMethodMutation();
  const { save } = useCreateOnce<Details, DeliveryMethod>({
    async create(details, clientMutationId) {
      const { data } = await createMethod({
        variables: { input: { ...details, clientMutationId } },
        update(cache, { data }) {
          const { transferDeliveryMethod: method, userErrors } =
            data?.createTransferDeliveryMethod ?? {};
          if (method && !userErrors?.length) keep(cache, method, details.transferRecipientId);
        },
      });
      const answer = data?.createTransferDeliveryMethod;
      return { made: answer?.transferDeliveryMethod, userErrors: answer?.userErrors };
    },
    async update({ id }, { transferRecipientId: _, ...details }) {
      const { data } = await updateMethod({
        variables: { input: { ...details, transferDeliveryMethodId: id } },
      });
      const answer = data?.updateTransferDeliveryMethod;
      return { made: answer?.transferDeliveryMethod, userErrors: answer?.userErrors };
    },
  });
  return (transferRecipientId: string, formData: RecipientFormData) =>
    save({ ...getDeliveryMethodInput(formData), transferRecipientId });
}

export const toSelectionResult = (
  { id, name, nickname = null, recipientType }: Omit<Recipient, '__typename'>,
  method: DeliveryMethod,
  { accountNumber }: RecipientFormData,
): RecipientSelectionResult => ({
  id,
  name,
  nickname,
  recipientType,
  deliveryMethodId: method.id,
  deliveryMethodKind: method.kind,
  accountNumberLast4: method.accountNumberLast4 ?? accountNumber.slice(-4),
});
