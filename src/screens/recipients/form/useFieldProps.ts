import type { TextInputInstance } from '@ledgora/platform';
import type { RefObject } from 'react';
import type { RecipientFormData } from './recipientForm';
import type { RecipientFormFieldsProps } from './recipientFormProps';

type TextFieldName = {
  [Field in keyof RecipientFormData]: string extends RecipientFormData[Field] ? Field : never;
}[keyof RecipientFormData];

/** What all text fields of a recipient form have in common. The last one submits it. */
export const useFieldProps =
  ({ formData, errors, loading, onFieldChange, onFieldBlur, onSubmit }: RecipientFormFieldsProps) =>
  (field: TextFieldName, next?: RefObject<TextInputInstance | null>) => ({
    value: formData[field],
    error: errors[field],
    disabled: loading,
    onChange: (text: string) => onFieldChange(field, text),
    onBlur: () => onFieldBlur(field),
    returnKeyType: next ? ('next' as const) : ('done' as const),
    submitBehavior: next ? ('submit' as const) : ('blurAndSubmit' as const),
    onSubmitEditing: () => (next ? next.current?.focus() : void onSubmit()),
  });
