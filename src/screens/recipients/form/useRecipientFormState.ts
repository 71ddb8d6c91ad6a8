import type { TextInputInstance } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useFields } from '#components/fields';
import { useShowToast } from '#components/toasts';
import { TransferDeliveryMethodKind } from '#core/schema';
import {
  DEFAULT_RECIPIENT_FORM_DATA,
  getLocalValidationErrors,
  getUserErrorField,
  hasBlockingFormErrors,
  hasLocalValidationErrors,
  type RecipientFormCopy,
  type RecipientFormData,
  type RecipientFormErrors,
  type RecipientFormField,
  trimField,
  trimRecipientFormData,
} from './recipientForm';

interface UserError {
  field?: readonly string[] | null;
  message: string;
}

/** The text fields, from the first to the last. */
const textFields = [
  'name',
  'nickname',
  'routingNumber',
  'accountNumber',
  'address1',
  'address2',
  'city',
  'zip',
] as const;
export type TextFieldName = (typeof textFields)[number];

interface Options {
  isSubmitting: boolean;
  copy: RecipientFormCopy;
  domesticWireDeliveryMethodEnabled: boolean;
  initialFormData?: RecipientFormData;
}

/** The values and errors of a form for a recipient or a payment method. */
export function useRecipientFormState({
  isSubmitting,
  copy,
  domesticWireDeliveryMethodEnabled,
  initialFormData = DEFAULT_RECIPIENT_FORM_DATA,
}: Options) {
  const { showErrorToast } = useShowToast();
  const [initial] = useState(initialFormData);
  const form = useFields(initial, (formData) =>
    getLocalValidationErrors(formData, copy, domesticWireDeliveryMethodEnabled),
  );
  const formData = form.values;
  const errors: RecipientFormErrors = Object.fromEntries(
    (Object.keys(formData) as RecipientFormField[]).map((field) => [field, form.errorOf(field)]),
  );

  const [inputs] = useState(() => new Map<TextFieldName, TextInputInstance>());
  const focusFirst = (wrong: RecipientFormErrors) => {
    const first = textFields.find((field) => wrong[field] && inputs.has(field));
    if (first) inputs.get(first)?.focus();
  };
  /** Whether the field can show its error below it. The state is beside the ZIP code. */
  const isShown = (field: RecipientFormField) =>
    (inputs as ReadonlyMap<string, unknown>).has(field === 'province' ? 'zip' : field);
  // A field that the bank refuses may be out of sight, so it gets the focus. Fields can't be
  // focused before the submission has ended.
  const refused = useRef<RecipientFormErrors>(undefined);
  const correct = useEffectEvent(() => {
    if (refused.current) focusFirst(refused.current);
    refused.current = undefined;
  });
  useEffect(() => {
    if (!isSubmitting) correct();
  }, [isSubmitting]);

  function handleFieldChange<Field extends RecipientFormField>(
    field: Field,
    value: RecipientFormData[Field],
  ) {
    form.change({
      ...(field === 'transferDestinationType' &&
        value !== 'domestic' && { deliveryMethod: TransferDeliveryMethodKind.UsAch }),
      [field]: value,
    });
    form.setErrors({ [field]: undefined });
  }

  // Wires were switched off after one was chosen. A method that has been a wire all along stays one.
  const { UsAch, UsDomesticWire } = TransferDeliveryMethodKind;
  if (
    !domesticWireDeliveryMethodEnabled &&
    formData.deliveryMethod === UsDomesticWire &&
    initial.deliveryMethod !== UsDomesticWire
  )
    handleFieldChange('deliveryMethod', UsAch);

  return {
    inputs,
    formData,
    errors,
    canSubmit:
      !form.isInvalid &&
      !hasBlockingFormErrors(errors, formData, domesticWireDeliveryMethodEnabled),
    isDirty: form.hasChanges,
    handleFieldChange,
    handleFieldBlur(field: RecipientFormField) {
      // The state picker reports a change and a blur in the same render, so this reads the latest
      // value.
      form.change((latest) => ({ [field]: trimField(field, latest[field]) }));
      form.setErrors({ [field]: true });
    },
    /** Returns the trimmed values, or shows the errors. */
    validateForSubmit(): { status: 'valid'; formData: RecipientFormData } | { status: 'invalid' } {
      const trimmed = trimRecipientFormData(form.values);
      const found = getLocalValidationErrors(trimmed, copy, domesticWireDeliveryMethodEnabled);
      if (!hasLocalValidationErrors(found)) return { status: 'valid', formData: trimmed };
      form.change(trimmed);
      form.validate();
      focusFirst(found);
      return { status: 'invalid' };
    },
    /** Shows the bank's errors: below their fields, or in a toast. */
    applyUserErrors(userErrors: readonly UserError[]) {
      const found: RecipientFormErrors = {};
      let toast: string | undefined;
      for (const { field: path, message } of userErrors) {
        const field = getUserErrorField(path);
        if (field && isShown(field)) found[field] = message;
        else toast = message;
      }
      form.setErrors(found);
      refused.current = found;
      if (toast) showErrorToast(toast);
    },
  };
}
