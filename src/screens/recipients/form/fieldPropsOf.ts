import type { TextInputInstance } from '@ledgora/platform';
import type { RecipientFormFieldsProps } from './recipientFormProps';
import type { TextFieldName } from './useRecipientFormState';

/**
 * The properties that all text fields of a recipient form share. "Done" in the last field submits
 * the form.
 */
export const fieldPropsOf =
  ({ inputs, formData, errors, loading, ...form }: RecipientFormFieldsProps) =>
  (field: TextFieldName, next?: TextFieldName) => ({
    inputRef: (input: TextInputInstance | null) => {
      if (input) inputs.set(field, input);
      else inputs.delete(field);
    },
    value: formData[field],
    error: errors[field],
    disabled: loading,
    onChange: (text: string) => form.onFieldChange(field, text),
    onBlur: () => form.onFieldBlur(field),
    // The phone would suggest its owner's own data.
    autoComplete: 'off' as const,
    returnKeyType: next ? ('next' as const) : ('done' as const),
    submitBehavior: next ? ('submit' as const) : ('blurAndSubmit' as const),
    onSubmitEditing: () => (next ? inputs.get(next)?.focus() : void form.onSubmit()),
  });
