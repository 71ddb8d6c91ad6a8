import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import type { EditRecipientScreenQuery } from '#api';
import {
  useDeleteTransferDeliveryMethodsMutation,
  useUpdateTransferRecipientMutation,
} from '#api/banking/recipients';
import { isUserAuthCancelled } from '#core/errors';
import { TransferRecipientType } from '#core/schema';
import { removeDeliveryMethods } from '../recipientsCache';
import { recipientsStrings } from '../strings';
import { useRefetchRecipients } from '../useRefetchRecipients';

export type SavedRecipient = NonNullable<
  NonNullable<EditRecipientScreenQuery['business']>['transferRecipient']
>;
export interface EditRecipientFormData {
  name: string;
  nickname: string;
  recipientType: TransferRecipientType;
}

export const toFormData = (recipient?: SavedRecipient): EditRecipientFormData => ({
  name: recipient?.name ?? '',
  nickname: recipient?.nickname ?? '',
  recipientType: recipient?.recipientType ?? TransferRecipientType.Individual,
});

export function isSame(one: EditRecipientFormData, other: EditRecipientFormData) {
  return (
    one.name === other.name &&
    one.nickname === other.nickname &&
    one.recipientType === other.recipientType
  );
}

interface Failure {
  text: string;
  /** The methods that were to go are still there, and nothing will be done about them by itself. */
  restoresMethods: boolean;
}

const tags = ['useEditRecipientSubmission', 'handleSubmit'];

/** Saves a recipient's details and then deletes payment methods. Gives what went wrong, if anything did. */
export function useSaveRecipient() {
  const [i18n] = useI18n(recipientsStrings);
  const [updateRecipient] = useUpdateTransferRecipientMutation();
  const [deleteMethods] = useDeleteTransferDeliveryMethodsMutation();
  const refetchRecipients = useRefetchRecipients();

  const log = (message: string, error: unknown = new Error(message)) =>
    Observability.logger.error({ tags, message, error });

  async function saveDetails(
    recipient: SavedRecipient,
    { name, nickname, recipientType }: EditRecipientFormData,
  ): Promise<Failure | undefined> {
    const { data } = await updateRecipient({
      variables: {
        input: {
          transferRecipientId: recipient.id,
          name,
          ...(nickname !== (recipient.nickname ?? '') && { nickname: nickname || null }),
          recipientType,
        },
      },
    });
    const answer = data?.updateTransferRecipient;
    const text = i18n.translate('recipientDetailError');
    if (answer?.userErrors.length) return { text, restoresMethods: false };
    if (answer?.transferRecipient) return undefined;
    log('Update transfer recipient result unavailable');
    return { text, restoresMethods: true };
  }

  async function removeMethods(
    recipient: SavedRecipient,
    transferDeliveryMethodIds: string[],
  ): Promise<Failure | undefined> {
    const { data } = await deleteMethods({
      variables: { transferDeliveryMethodIds },
      update(cache, { data }) {
        const deleted = data?.deleteTransferDeliveryMethods?.transferDeliveryMethods ?? [];
        const ids = deleted.map(({ id }) => id);
        removeDeliveryMethods(cache, recipient.id, ids);
      },
    });
    const { transferDeliveryMethods: deleted, userErrors } =
      data?.deleteTransferDeliveryMethods ?? {};
    if (userErrors?.[0]) return { text: userErrors[0].message, restoresMethods: true };
    if (deleted?.length) return undefined;
    log('Delete transfer delivery method result unavailable');
    return { text: i18n.translate('deletePaymentMethodError'), restoresMethods: true };
  }

  async function save(
    recipient: SavedRecipient,
    formData: EditRecipientFormData,
    removedIds: string[],
  ): Promise<Failure | 'cancelled' | undefined> {
    let text = i18n.translate('genericError');
    try {
      const failure = isSame(formData, toFormData(recipient))
        ? undefined
        : await saveDetails(recipient, formData);
      if (failure || removedIds.length === 0) return failure;
      text = i18n.translate('deletePaymentMethodError');
      return await removeMethods(recipient, removedIds);
    } catch (error) {
      if (isUserAuthCancelled(error)) return 'cancelled';
      log('Failed to save recipient changes', error);
      return { text, restoresMethods: true };
    }
  }

  return async (...changes: Parameters<typeof save>) => {
    const failure = await save(...changes);
    if (failure !== 'cancelled') refetchRecipients();
    return failure;
  };
}
