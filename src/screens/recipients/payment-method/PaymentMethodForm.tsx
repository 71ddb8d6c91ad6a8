import { useI18n } from '@ledgora/i18n';
import { Button, type ButtonProps } from '#components/button';
import { FormScroll } from '#components/form-scroll';
import { TextFieldLarge } from '#components/text-field';
import { CountryField } from '../form/CountryField';
import { FormModal } from '../form/FormModal';
import { RecipientPaymentMethodFields } from '../form/RecipientPaymentMethodFields';
import { NAME_MAX_LENGTH } from '../form/recipientForm';
import type { RecipientFormFieldsProps } from '../form/recipientFormProps';
import { recipientFormStrings } from '../strings';

interface PaymentMethodFormProps extends RecipientFormFieldsProps {
  recipientName: string;
  canSubmit: boolean;
  submitLabel: string;
  /** The prefix of the tracking names of all controls. */
  trackingNamePrefix: 'AddPaymentMethod' | 'EditPaymentMethod';
  submitTracking: Pick<ButtonProps, 'trackingContext' | 'trackingName'>;
}

/** A payment method of an existing recipient. */
export function PaymentMethodForm({
  recipientName,
  canSubmit,
  submitLabel,
  trackingNamePrefix,
  submitTracking,
  ...fields
}: PaymentMethodFormProps) {
  const [i18n] = useI18n(recipientFormStrings);
  return (
    <FormModal
      title={i18n.translate('paymentMethod')}
      trackingName={`${trackingNamePrefix}CloseButton`}
      loading={fields.loading}
    >
      <FormScroll>
        <CountryField />
        <TextFieldLarge
          label={i18n.translate('accountOwnerName')}
          value={recipientName}
          maxLength={NAME_MAX_LENGTH}
          disabled
        />
        <RecipientPaymentMethodFields {...fields} trackingNamePrefix={trackingNamePrefix} />
        <Button
          {...submitTracking}
          emphasis="high"
          accessibilityLabel={submitLabel}
          disabled={!canSubmit}
          loading={fields.loading}
          loadingText={i18n.translate('saving')}
          onPress={fields.onSubmit}
        >
          {submitLabel}
        </Button>
      </FormScroll>
    </FormModal>
  );
}
