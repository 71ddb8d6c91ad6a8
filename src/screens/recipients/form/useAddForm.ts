import { useI18n } from '@ledgora/i18n';
import { announce } from '@ledgora/platform';
import { useRef, useState } from 'react';
import type { RecipientSelectionResult } from '#components/transfers';
import { useFormGuard } from '#components/unsaved-changes';
import { type BankAnswer, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { recipientFormStrings } from '../strings';
import { useRefetchRecipients } from '../useRefetchRecipients';
import { useWireAvailability } from '../useWireAvailability';
import type { RecipientFormData } from './recipientForm';
import type { RecipientFormFieldsProps } from './recipientFormProps';
import { useRecipientFormCopy } from './useRecipientFormCopy';
import { useRecipientFormState } from './useRecipientFormState';
import { useTellFailure } from './useTellFailure';

interface AddForm {
  initialFormData?: RecipientFormData;
  /** The source and the added object, for the log. */
  logged: { source: string; thing: string };
  /** Saves the form and returns the recipient with their payment method. */
  save(formData: RecipientFormData): Promise<Saved>;
  onSaved(result: RecipientSelectionResult): void;
  /** Deletes what was created. Returns whether nothing is left of it. */
  takeBack(): Promise<boolean>;
}
interface Saved {
  /** The last request, for the log. */
  operation: string;
  answer: BankAnswer<RecipientSelectionResult>;
}

/** A form that adds a payment method, with or without its recipient. */
export function useAddForm({ initialFormData, logged, save, onSaved, takeBack }: AddForm) {
  const [i18n] = useI18n(recipientFormStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const wires = useWireAvailability();
  const { submit, isSubmitting } = useSubmission();
  const refetchRecipients = useRefetchRecipients();
  const tellFailure = useTellFailure(logged.source);
  const form = useRecipientFormState({
    isSubmitting,
    copy: useRecipientFormCopy(),
    domesticWireDeliveryMethodEnabled: wires.domesticWireDeliveryMethodEnabled,
    initialFormData,
  });

  const [hasTried, setTried] = useState(false);
  /** Deleting may have succeeded in part, so the next attempt has to start again. */
  const isHalfUndone = useRef(false);
  async function undo() {
    isHalfUndone.current = true;
    const isUndone = await takeBack();
    isHalfUndone.current = !isUndone;
    refetchRecipients();
    return isUndone;
  }
  const tellFailedUndo = () => tellFailure(`Failed to take back a ${logged.thing}`);
  const { allowLeaving } = useFormGuard({
    hasChanges: form.isDirty,
    isSubmitting,
    undo: {
      isNeeded: hasTried,
      run: async () => !!(await submit(undo)),
      tellFailure: tellFailedUndo,
    },
  });

  async function send(formData: RecipientFormData) {
    setTried(true);
    if (isHalfUndone.current && !(await undo())) return tellFailedUndo();
    const { answer, operation } = await save(formData);
    if (answer.status === 'cancelled') return;
    refetchRecipients();
    if (answer.status === 'done') {
      announce(i18n.translate('saved'), { queue: true });
      allowLeaving();
      onSaved(answer.made);
      return 'done';
    }
    if (answer.userErrors.length > 0) form.applyUserErrors(answer.userErrors);
    else if (answer.error) tellFailure(`Exception adding ${logged.thing}`, answer.error);
    else tellFailure(`${operation} result unavailable`);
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
