import type { RecipientSelectionResult } from '#components/transfers';
import { useFormGuard } from '#components/unsaved-changes';
import { isUserAuthCancelled } from '#core/errors';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { useRefetchRecipients } from '../useRefetchRecipients';
import { useWireAvailability } from '../useWireAvailability';
import type { RecipientFormData } from './recipientForm';
import type { RecipientFormFieldsProps } from './recipientFormProps';
import { useRecipientFormCopy } from './useRecipientFormCopy';
import { type UserError, useRecipientFormState } from './useRecipientFormState';

interface AddForm {
  initialFormData?: RecipientFormData;
  /** Gives the bank's refusal, or whom to pay and how; nothing when it has told of a failure. */
  save(formData: RecipientFormData): Promise<Saved | undefined>;
  onException(error: unknown): void;
  onSaved(result: RecipientSelectionResult): void;
  cleanUp?(): Promise<unknown>;
}
interface Saved {
  userErrors?: readonly UserError[];
  result?: RecipientSelectionResult;
}

/** A form that adds a payment method, with or without its recipient. */
export function useAddForm({ initialFormData, save, onException, onSaved, cleanUp }: AddForm) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const wires = useWireAvailability();
  const { submit, isSubmitting } = useSubmission();
  const refetchRecipients = useRefetchRecipients();
  const form = useRecipientFormState({
    isSubmitting,
    copy: useRecipientFormCopy(),
    domesticWireDeliveryMethodEnabled: wires.domesticWireDeliveryMethodEnabled,
    initialFormData,
  });
  const letGo = useFormGuard({
    hasChanges: form.isDirty,
    isSubmitting,
    undo: cleanUp
      ? { run: () => submit(cleanUp).then(() => true), tellFailure() {} }
      : 'nothing to undo',
  });

  async function send(formData: RecipientFormData) {
    try {
      const { userErrors, result } = (await save(formData)) ?? {};
      if (userErrors) return form.applyUserErrors(userErrors);
      refetchRecipients();
      if (!result) return;
      letGo();
      onSaved(result);
      return 'done';
    } catch (error) {
      if (isUserAuthCancelled(error)) return;
      refetchRecipients();
      onException(error);
    }
  }

  const fields: RecipientFormFieldsProps = {
    ...wires,
    inputs: form.inputs,
    formData: form.formData,
    errors: form.errors,
    loading: isSubmitting,
    onFieldChange: form.handleFieldChange,
    onFieldBlur: form.handleFieldBlur,
    async onSubmit() {
      if (isSubmitting) return;
      if (!tfaEnabled) return tfaSetupAlert();
      const checked = form.validateForSubmit();
      if (checked.status === 'valid') await submit(() => send(checked.formData));
    },
  };
  return { fields, canSubmit: form.canSubmit };
}
