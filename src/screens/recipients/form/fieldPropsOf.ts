import type { TextInputInstance } from '@ledgora/platform';
import type { RecipientFormFieldsProps } from './recipientFormProps';
import type { TextFieldName } from './useRecipientFormState';

/** What all text fields of a recipient form have in common. The last one submits it. */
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
    // What the phone would suggest is about its owner.
    autoComplete: 'off' as const,
    returnKeyType: next ? ('next' as const) : ('done' as const),
    submitBehavior: next ? ('submit' as const) : ('blurAndSubmit' as const),
    onSubmitEditing: () => (next ? inputs.get(next)?.focus() : void form.onSubmit()),
  });
