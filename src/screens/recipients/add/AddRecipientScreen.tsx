import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { FormScroll } from '#components/form-scroll';
import { useStageName } from '#components/screen';
import { TextFieldLarge } from '#components/text-field';
import { CountryField } from '../form/CountryField';
import { FormModal } from '../form/FormModal';
import { fieldPropsOf } from '../form/fieldPropsOf';
import { RecipientPaymentMethodFields } from '../form/RecipientPaymentMethodFields';
import { RecipientTypeSelector } from '../form/RecipientTypeSelector';
import { NAME_MAX_LENGTH, NICKNAME_MAX_LENGTH } from '../form/recipientForm';
import { recipientFormStrings } from '../strings';
import { useAddRecipient } from './useAddRecipient';

/** Creates a recipient, a person or a company, together with a payment method. */
export function AddRecipientScreen() {
  const [i18n] = useI18n(recipientFormStrings);
  const { fields, canSubmit } = useAddRecipient();
  const { formData, errors, loading } = fields;
  const fieldProps = fieldPropsOf(fields);
  const title = i18n.translate('addRecipient');
  useStageName(title);

  return (
    <FormModal title={title} trackingName="AddRecipientCloseButton" loading={loading}>
      <FormScroll>
        <RecipientTypeSelector
          selectedValue={formData.recipientType}
          disabled={loading}
          testID="add-recipient-recipient-type"
          trackingName="AddRecipientRecipientTypeButton"
          onChange={(type) => fields.onFieldChange('recipientType', type)}
        />
        {fields.domesticUSWireFlagEnabled && <CountryField />}
        <TextFieldLarge
          {...fieldProps('name', 'nickname')}
          label={i18n.translate('accountOwnerName')}
          helperText={errors.name ? undefined : i18n.translate('accountOwnerNameHelperText')}
          maxLength={NAME_MAX_LENGTH}
          autoCapitalize="words"
          autoCorrect={false}
          autoFocus
        />
        <TextFieldLarge
          {...fieldProps('nickname')}
          label={i18n.translate('accountNickname')}
          maxLength={NICKNAME_MAX_LENGTH}
          autoCapitalize="words"
          autoCorrect={false}
          returnKeyType="next"
          onSubmitEditing={undefined}
        />
        <RecipientPaymentMethodFields {...fields} />
        <Button
          emphasis="high"
          accessibilityLabel={title}
          disabled={!canSubmit}
          loading={loading}
          loadingText={i18n.translate('saving')}
          trackingContext={{
            trackingName: 'AddRecipientSubmitButton',
            componentValue: formData.deliveryMethod,
          }}
          onPress={fields.onSubmit}
        >
          {title}
        </Button>
      </FormScroll>
    </FormModal>
  );
}
