import { useI18n } from '@ledgora/i18n';
import { announce } from '@ledgora/platform';
import { useState } from 'react';
import { useFields } from '#components/fields';
import { type Undo, useFormGuard } from '#components/unsaved-changes';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { isSelectable } from '../deliveryMethods';
import { useDeleteMethods } from '../payment-method/useDeleteMethods';
import { recipientFormStrings, recipientsStrings } from '../strings';
import { useRefetchRecipients } from '../useRefetchRecipients';
import { useWireAvailability } from '../useWireAvailability';
import {
  type EditRecipientFormData,
  isSame,
  logFailure,
  type SavedRecipient,
  toFormData,
  useSaveRecipient,
} from './useSaveRecipient';

interface Edits {
  /** The details that the user began with. A colleague may have changed them since. */
  saved: EditRecipientFormData;
  removedIds: string[];
  bannerError?: string;
  /** The details that the bank had before an unclear change. */
  before?: EditRecipientFormData;
}

/**
 * The details and payment methods of a recipient: as the bank has them, and, after "Edit", with the
 * user's changes.
 */
export function useEditRecipient(recipient?: SavedRecipient) {
  const [i18n] = useI18n(recipientFormStrings);
  const [failures] = useI18n(recipientsStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { domesticWireDeliveryMethodEnabled } = useWireAvailability();
  const { submit, isSubmitting } = useSubmission();
  const saveRecipient = useSaveRecipient();
  const deleteMethods = useDeleteMethods();
  const refetchRecipients = useRefetchRecipients();
  const [edits, setEdits] = useState<Edits>();
  const change = (changes: (edits: Edits) => Partial<Edits>) =>
    setEdits((edits) => edits && { ...edits, ...changes(edits) });

  const saved = edits?.saved ?? toFormData(recipient);
  const fields = useFields(saved, ({ name }) => ({ name: name.trim() ? undefined : 'missing' }));
  const formData = edits ? fields.values : saved;
  const { removedIds, bannerError, before }: Edits = edits ?? { saved, removedIds: [] };
  const undo = (recipientId: string, formData: EditRecipientFormData): Undo => ({
    isNeeded: true,
    async run() {
      const isUndone = await submit(async () => {
        const { status } = await saveRecipient(recipientId, formData);
        if (status !== 'cancelled') refetchRecipients();
        return status === 'done';
      });
      return !!isUndone;
    },
    tellFailure: () => change(() => ({ bannerError: i18n.translate('genericError') })),
  });
  useFormGuard({
    hasChanges: !!before || removedIds.length > 0 || !isSame(formData, saved),
    isSubmitting,
    // A deleted payment method can't be restored, since its number isn't known here.
    undo: recipient && before ? undo(recipient.id, before) : 'nothing to undo',
  });

  /** Saves the details and then deletes the payment methods. */
  async function send(recipientId: string, trimmed: EditRecipientFormData) {
    if (before || !isSame(trimmed, saved)) {
      const answer = await saveRecipient(recipientId, trimmed, before ? undefined : saved);
      if (answer.status === 'cancelled') return;
      if (answer.status !== 'done') {
        refetchRecipients();
        return change(({ removedIds }) => ({
          bannerError: failures.translate(answer.error ? 'genericError' : 'recipientDetailError'),
          // Shown again, unless the user only has to correct the details and save once more.
          removedIds: answer.userErrors.length > 0 ? removedIds : [],
          before: answer.status === 'unclear' ? (before ?? saved) : before,
        }));
      }
      change(() => ({ saved: trimmed, before: undefined }));
    }
    if (removedIds.length > 0) {
      const answer = await deleteMethods(recipientId, removedIds);
      if (answer.status === 'cancelled') return;
      if (answer.status !== 'done') {
        logFailure(answer, 'Delete transfer delivery method result unavailable');
        refetchRecipients();
        return change(() => ({
          bannerError:
            answer.userErrors[0]?.message ?? failures.translate('deletePaymentMethodError'),
          removedIds: [],
        }));
      }
    }
    refetchRecipients();
    announce(i18n.translate('saved'), { queue: true });
    setEdits(undefined);
  }

  return {
    isEditing: !!edits,
    isSubmitting,
    formData,
    bannerError,
    canSubmit: formData.name.trim() !== '',
    hasNameError: !!edits && !!fields.errorOf('name'),
    visibleDeliveryMethods: (recipient?.deliveryMethods ?? []).filter(
      (method) =>
        !removedIds.includes(method.id) && isSelectable(method, domesticWireDeliveryMethodEnabled),
    ),
    startEditing() {
      fields.reset(saved);
      setEdits({ saved, removedIds: [] });
    },
    handleFieldChange<Field extends keyof EditRecipientFormData>(
      field: Field,
      value: EditRecipientFormData[Field],
    ) {
      fields.change({ [field]: value });
      fields.setErrors({ [field]: undefined });
      change(() => ({ bannerError: undefined }));
    },
    handleFieldBlur(field: 'name' | 'nickname') {
      fields.change((latest) => ({ [field]: latest[field].trim() }));
      fields.setErrors({ [field]: true });
    },
    onDeleteDeliveryMethod: (id: string) =>
      change(({ removedIds }) => ({ removedIds: [...new Set([...removedIds, id])] })),
    async handleSubmit() {
      if (isSubmitting || !recipient) return;
      const { name, nickname, recipientType } = fields.values;
      const trimmed = { name: name.trim(), nickname: nickname.trim(), recipientType };
      change(() => ({ bannerError: undefined }));
      if (!fields.validate()) return fields.change(trimmed);
      if (!before && isSame(trimmed, saved) && removedIds.length === 0) return setEdits(undefined);
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(recipient.id, trimmed));
    },
  };
}
