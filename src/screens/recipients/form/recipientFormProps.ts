import type { RecipientFormData, RecipientFormErrors, RecipientFormField } from './recipientForm';

/** What a flow hands to the fields of its form. */
export interface RecipientFormFieldsProps {
  domesticUSWireFlagEnabled: boolean;
  domesticWireDeliveryMethodEnabled: boolean;
  formData: RecipientFormData;
  errors: RecipientFormErrors;
  loading: boolean;
  onFieldChange<Field extends RecipientFormField>(
    field: Field,
    value: RecipientFormData[Field],
  ): void;
  onFieldBlur(field: RecipientFormField): void;
  onSubmit(): Promise<void>;
}
