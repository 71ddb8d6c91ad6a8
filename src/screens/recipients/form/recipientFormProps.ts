import type { TextInputInstance } from '@ledgora/platform';
import type { RecipientFormData, RecipientFormErrors, RecipientFormField } from './recipientForm';
import type { TextFieldName } from './useRecipientFormState';

/** The properties that a screen passes to the fields of its form. */
export interface RecipientFormFieldsProps {
  inputs: Map<TextFieldName, TextInputInstance>;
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
