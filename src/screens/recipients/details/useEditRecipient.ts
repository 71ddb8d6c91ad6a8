import { useState } from 'react';
import { useFormGuard } from '#components/unsaved-changes';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { isSelectable } from '../deliveryMethods';
import { useWireAvailability } from '../useWireAvailability';
import {
  type EditRecipientFormData,
  isSame,
  type SavedRecipient,
  toFormData,
  useSaveRecipient,
} from './useSaveRecipient';

interface Edits {
  formData: EditRecipientFormData;
  /** What is wrong with the name shows once its field has been left. */
  isNameChecked: boolean;
  removedIds: string[];
  bannerError?: string;
}

/** A recipient's page shows them until "Edit" is pressed, and from then on what is changed. */
export function useEditRecipient(recipient?: SavedRecipient) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { domesticWireDeliveryMethodEnabled } = useWireAvailability();
  const { submit, isSubmitting } = useSubmission();
  const saveRecipient = useSaveRecipient();
  const [edits, setEdits] = useState<Edits>();
  const change = (changes: (edits: Edits) => Partial<Edits>) =>
    setEdits((edits) => edits && { ...edits, ...changes(edits) });

  const saved = toFormData(recipient);
  const { formData, removedIds, isNameChecked, bannerError } = edits ?? {
    formData: saved,
    removedIds: [],
    isNameChecked: false,
  };
  useFormGuard({
    hasChanges: removedIds.length > 0 || !isSame(formData, saved),
    isSubmitting,
    undo: 'nothing to undo',
  });

  async function send(recipient: SavedRecipient, trimmed: EditRecipientFormData) {
    const failure = await saveRecipient(recipient, trimmed, removedIds);
    if (!failure) return setEdits(undefined);
    if (failure === 'cancelled') return;
    change(({ removedIds }) => ({
      bannerError: failure.text,
      removedIds: failure.restoresMethods ? [] : removedIds,
    }));
  }

  return {
    isEditing: !!edits,
    isSubmitting,
    formData,
    bannerError,
    canSubmit: formData.name.trim() !== '',
    hasNameError: isNameChecked && formData.name.trim() === '',
    visibleDeliveryMethods: (recipient?.deliveryMethods ?? []).filter(
      (method) =>
        !removedIds.includes(method.id) && isSelectable(method, domesticWireDeliveryMethodEnabled),
    ),
    startEditing: () => setEdits({ formData: saved, isNameChecked: false, removedIds: [] }),
    handleFieldChange<Field extends keyof EditRecipientFormData>(
      field: Field,
      value: EditRecipientFormData[Field],
    ) {
      change(({ formData, isNameChecked }) => ({
        formData: { ...formData, [field]: value },
        isNameChecked: isNameChecked && field !== 'name',
        bannerError: undefined,
      }));
    },
    handleFieldBlur(field: 'name' | 'nickname') {
      change(({ formData, isNameChecked }) => ({
        formData: { ...formData, [field]: formData[field].trim() },
        isNameChecked: isNameChecked || field === 'name',
      }));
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
      if (!trimmed.name) return change(() => ({ formData: trimmed, isNameChecked: true }));
      if (isSame(trimmed, saved) && removedIds.length === 0) return setEdits(undefined);
      if (!tfaEnabled) return tfaSetupAlert();
      await submit(() => send(recipient, trimmed));
    },
  };
}
