import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { states } from '#components/address-form';
import { TextFieldLarge } from '#components/text-field';
import { TransferDeliveryMethodKind } from '#core/schema';
import { recipientFormStrings } from '../strings';
import { DeliveryMethodSelector } from './DeliveryMethodSelector';
import { fieldPropsOf } from './fieldPropsOf';
import { RecipientSelectField } from './RecipientSelectField';
import { isDomesticWireDeliveryMethodSelected } from './recipientForm';
import type { RecipientFormFieldsProps } from './recipientFormProps';

interface RecipientPaymentMethodFieldsProps extends RecipientFormFieldsProps {
  trackingNamePrefix?: string;
}

const { UsAch, UsDomesticWire } = TransferDeliveryMethodKind;
const streetTexts = { autoCapitalize: 'words', autoCorrect: false } as const;

/** A field in which "Massachusetts" stays whole. Where no two of them fit, each gets a line of its own. */
const LEAST_HALF = 172;

/** The fields of a payment method: its kind, the account, and for a wire the address. */
export function RecipientPaymentMethodFields({
  trackingNamePrefix = 'AddRecipient',
  ...form
}: RecipientPaymentMethodFieldsProps) {
  const { domesticUSWireFlagEnabled, domesticWireDeliveryMethodEnabled, formData, loading } = form;
  const [i18n] = useI18n(recipientFormStrings);
  const { fontScale } = useTextScaleSettings();
  const half = { flexGrow: 1, flexShrink: 1, flexBasis: LEAST_HALF * fontScale };
  const fieldProps = fieldPropsOf(form);
  const isWire = isDomesticWireDeliveryMethodSelected(formData, domesticWireDeliveryMethodEnabled);

  return (
    <Box gap="400">
      <Text variant="body+" accessibilityRole="header">
        {i18n.translate(domesticUSWireFlagEnabled ? 'paymentMethod' : 'bankDetails')}
      </Text>
      {domesticUSWireFlagEnabled && (
        <DeliveryMethodSelector
          selectedMethod={formData.deliveryMethod}
          availableMethods={domesticWireDeliveryMethodEnabled ? [UsAch, UsDomesticWire] : [UsAch]}
          disabled={loading}
          onSelect={(kind) => form.onFieldChange('deliveryMethod', kind)}
          trackingName={`${trackingNamePrefix}DeliveryMethodRow`}
        />
      )}
      {/* Without `maxLength`, since the phone would cut off the end of a copied number that is grouped. */}
      <TextFieldLarge
        {...fieldProps('routingNumber', 'accountNumber')}
        label={i18n.translate('routingNumber')}
        keyboardType="number-pad"
      />
      <TextFieldLarge
        // Phones don't change the return key of a field in use.
        key={isWire ? 'wire' : 'ach'}
        {...fieldProps('accountNumber', isWire ? 'address1' : undefined)}
        label={i18n.translate('accountNumber')}
        keyboardType="number-pad"
      />
      {isWire && (
        <>
          <TextFieldLarge
            {...fieldProps('address1', 'address2')}
            {...streetTexts}
            label={i18n.translate('address')}
          />
          <TextFieldLarge
            {...fieldProps('address2', 'city')}
            {...streetTexts}
            label={i18n.translate('address2')}
          />
          <TextFieldLarge
            {...fieldProps('city', 'zip')}
            {...streetTexts}
            label={i18n.translate('city')}
          />
          <Box flexDirection="row" flexWrap="wrap" gap="400">
            <Box style={half}>
              <RecipientSelectField
                label={i18n.translate('state')}
                placeholder={i18n.translate('statePlaceholder')}
                options={states}
                selectedValue={formData.province}
                error={form.errors.province}
                disabled={loading}
                testID="add-recipient-state"
                trackingName={`${trackingNamePrefix}StateSelectField`}
                onChange={(code) => form.onFieldChange('province', code)}
                onBlur={() => form.onFieldBlur('province')}
              />
            </Box>
            <Box style={half}>
              <TextFieldLarge
                {...fieldProps('zip')}
                label={i18n.translate('postalCode')}
                keyboardType="number-pad"
                maxLength={10}
              />
            </Box>
          </Box>
        </>
      )}
    </Box>
  );
}
