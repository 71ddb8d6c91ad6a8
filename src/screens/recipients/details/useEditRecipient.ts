import { useI18n } from '@ledgora/i18n';
import { announce } from '@ledgora/platform';
import { useState } from 'react';
import { useFields } from '#components/fields';
import { type Undo, useFormGuard } from '#components/unsaved-changes';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { isSelectable } from '../deliveryMethods';
import { recipientFormStrings } from '../strings';
import { useWireAvailability } from '../useWireAvailability';
import {
  type EditRecipientFormData,
  isSame,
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
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { domesticWireDeliveryMethodEnabled } = useWireAvailability();
  const { submit, isSubmitting } = useSubmission();
  const saveRecipient = useSaveRecipient();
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
      const outcome = await submit(() => saveRecipient({ recipientId, formData, removedIds: [] }));
      return outcome?.status === 'saved';
    },
    tellFailure: () => change(() => ({ bannerError: i18n.translate('genericError') })),
  });
  useFormGuard({
    hasChanges: !!before || removedIds.length > 0 || !isSame(formData, saved),
    isSubmitting,
    // A deleted payment method can't be restored, since its number isn't known here.
    undo: recipient && before ? undo(recipient.id, before) : 'nothing to undo',
  });

  async function send(recipientId: string, trimmed: EditRecipientFormData) {
    const outcome = await saveRecipient({
      recipientId,
      formData: trimmed,
      known: before ? undefined : saved,
      removedIds,
    });
    if (outcome.status === 'saved') {
      announce(i18n.translate('saved'), { queue: true });
      return setEdits(undefined);
    }
    const detailsBefore = { new: undefined, old: before, unclear: before ?? saved };
    change(({ removedIds }) => ({
      saved: outcome.details === 'new' ? trimmed : saved,
      bannerError: outcome.text,
      removedIds: outcome.restoresMethods ? [] : removedIds,
      before: detailsBefore[outcome.details],
    }));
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
      const trimmed = {
        ...formData,
        name: formData.name.trim(),
        nickname: formData.nickname.trim(),
      };
      change(() => ({ bannerError: undefined }));
      if (!fields.validate()) return fields.change(trimmed);
      if (!before && isSame(trimmed, saved) && removedIds.length === 0) return setEdits(undefined);
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(recipient.id, trimmed));
    },
  };
}
