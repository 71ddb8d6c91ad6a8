import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { TextFieldLarge } from '#components/text-field';
import { NAME_MAX_LENGTH, NICKNAME_MAX_LENGTH } from '../form/recipientForm';
import { recipientFormStrings, recipientsStrings } from '../strings';
import type { useEditRecipient } from './useEditRecipient';

interface EditRecipientDetailFormProps {
  flow: ReturnType<typeof useEditRecipient>;
  disabled: boolean;
}

export function EditRecipientDetailForm({ flow, disabled }: EditRecipientDetailFormProps) {
  const [i18n] = useI18n(recipientsStrings);
  const [form] = useI18n(recipientFormStrings);
  const fieldProps = (field: 'name' | 'nickname') => ({
    value: flow.formData[field],
    disabled,
    autoCapitalize: 'words' as const,
    autoCorrect: false,
    onChange: (text: string) => flow.handleFieldChange(field, text),
    onBlur: () => flow.handleFieldBlur(field),
  });
  return (
    // Only a new field takes the focus by itself, and shows the beginning of a long text.
    <Box key={flow.isEditing ? 'edited' : 'shown'} gap="400">
      <TextFieldLarge
        {...fieldProps('name')}
        autoFocus={flow.isEditing}
        label={form.translate('accountOwnerName')}
        error={flow.hasNameError ? form.translate('nameRequiredError') : undefined}
        maxLength={NAME_MAX_LENGTH}
      />
      <TextFieldLarge
        {...fieldProps('nickname')}
        label={i18n.translate('nickname')}
        maxLength={NICKNAME_MAX_LENGTH}
      />
    </Box>
  );
}
