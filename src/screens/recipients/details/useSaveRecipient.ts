import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import type { EditRecipientScreenQuery } from '#api';
import { useUpdateTransferRecipientMutation } from '#api/banking/recipients';
import { TransferRecipientType } from '#core/schema';
import { askBank, type BankAnswer, lookUp, retryOnce } from '#core/submission';
import { useDeleteMethods } from '../payment-method/useDeleteMethods';
import { recipientsStrings } from '../strings';
import { useLoadRecipient } from '../useLoadRecipients';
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

interface Changes {
  recipientId: string;
  formData: EditRecipientFormData;
  /** The details that the bank has; undefined if they aren't known. */
  known?: EditRecipientFormData;
  /** The payment methods to delete. */
  removedIds: string[];
}

interface Outcome {
  status: 'saved' | 'failed' | 'cancelled';
  /** Whether the bank has the new details now. */
  details: 'new' | 'old' | 'unclear';
  /** The message for the user. */
  text?: string;
  /** The methods weren't deleted and won't be without the user, so they are shown again. */
  restoresMethods?: boolean;
}

/** Saves a recipient's details and then deletes payment methods. */
export function useSaveRecipient() {
  const [i18n] = useI18n(recipientsStrings);
  const [updateRecipient] = useUpdateTransferRecipientMutation();
  const deleteMethods = useDeleteMethods();
  const loadRecipient = useLoadRecipient();
  const refetchRecipients = useRefetchRecipients();

  const log = (message: string, error: unknown = new Error(message)) =>
    Observability.logger.error({
      tags: ['useEditRecipientSubmission', 'handleSubmit'],
      message,
      error,
    });

  async function saveDetails({ recipientId, formData, known }: Changes): Promise<BankAnswer> {
    const { name, nickname, recipientType } = formData;
    const input = {
      transferRecipientId: recipientId,
      name,
      ...(nickname !== known?.nickname && { nickname: nickname || null }),
      recipientType,
    };
    const answer = await retryOnce(() =>
      askBank(
        () => updateRecipient({ variables: { input } }),
        ({ transferRecipient }) => transferRecipient,
      ),
    );
    return lookUp<object>(answer, async () => {
      const recipient = await loadRecipient({ recipientId });
      return isSame(toFormData(recipient), formData) ? recipient : undefined;
    });
  }

  /** Saves the details. Returns undefined on success. */
  async function changeDetails(changes: Changes): Promise<Outcome | undefined> {
    const answer = await saveDetails(changes);
    if (answer.status === 'done') return undefined;
    if (answer.status === 'cancelled') return { status: 'cancelled', details: 'old' };
    const { status, userErrors, error } = answer;
    if (error) log('Failed to save recipient changes', error);
    else if (userErrors.length === 0) log('Update transfer recipient result unavailable');
    return {
      status: 'failed',
      details: status === 'unclear' ? 'unclear' : 'old',
      text: i18n.translate(error ? 'genericError' : 'recipientDetailError'),
      restoresMethods: userErrors.length === 0,
    };
  }

  async function removeMethods({ recipientId, removedIds }: Changes): Promise<Outcome> {
    const answer = await deleteMethods(recipientId, removedIds);
    if (answer.status === 'done') return { status: 'saved', details: 'new' };
    if (answer.status === 'cancelled') return { status: 'cancelled', details: 'new' };
    const { userErrors, error } = answer;
    if (error) log('Failed to save recipient changes', error);
    else if (userErrors.length === 0) log('Delete transfer delivery method result unavailable');
    return {
      status: 'failed',
      details: 'new',
      text: userErrors[0]?.message ?? i18n.translate('deletePaymentMethodError'),
      restoresMethods: true,
    };
  }

  return async (changes: Changes): Promise<Outcome> => {
    const { formData, known, removedIds } = changes;
    const areDetailsKnown = !!known && isSame(formData, known);
    let outcome = areDetailsKnown ? undefined : await changeDetails(changes);
    if (removedIds.length > 0) outcome ??= await removeMethods(changes);
    if (outcome?.status !== 'cancelled') refetchRecipients();
    return outcome ?? { status: 'saved', details: 'new' };
  };
}
