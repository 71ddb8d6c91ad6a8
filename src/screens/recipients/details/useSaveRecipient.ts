import { Observability } from '@ledgora/observability';
import type { EditRecipientScreenQuery } from '#api';
import { useUpdateTransferRecipientMutation } from '#api/banking/recipients';
import { TransferRecipientType } from '#core/schema';
import { askBank, type BankAnswer, lookUp, retryOnce } from '#core/submission';
import { useLoadRecipient } from '../useLoadRecipients';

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

/** Saves a recipient's details. `known` are those that the bank has, if that is certain. */
export function useSaveRecipient() {
  const [updateRecipient] = useUpdateTransferRecipientMutation();
  const loadRecipient = useLoadRecipient();
  return async (
    recipientId: string,
    formData: EditRecipientFormData,
    known?: EditRecipientFormData,
  ): Promise<BankAnswer> => {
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
    const outcome = await lookUp<object>(answer, async () => {
      const recipient = await loadRecipient({ recipientId });
      return isSame(toFormData(recipient), formData) ? recipient : undefined;
    });
    logFailure(outcome, 'Update transfer recipient result unavailable');
    return outcome;
  };
}

/** The bank's own messages are shown to the user and aren't logged. */
export function logFailure(answer: BankAnswer, message: string) {
  if (answer.status === 'done' || answer.status === 'cancelled') return;
  const { error, userErrors } = answer;
  if (!error && userErrors.length > 0) return;
  Observability.logger.error({
    tags: ['useEditRecipientSubmission', 'handleSubmit'],
    message: error ? 'Failed to save recipient changes' : message,
    error: error ?? new Error(message),
  });
}
