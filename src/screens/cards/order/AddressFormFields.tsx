import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { type ComponentProps, useState } from 'react';
import { addressFormStrings, type useAddressForm } from '#components/address-form';
import { Icon } from '#components/icons';
import { TextField } from '#components/text-field';
import { SinglePressable } from '#components/tracked-pressable';

interface AddressFormFieldsProps {
  fields: ReturnType<typeof useAddressForm>['fields'];
  autoFocus?: boolean;
}

/** The fields of a US address. */
export function AddressFormFields({ fields, autoFocus = false }: AddressFormFieldsProps) {
  const [i18n] = useI18n(addressFormStrings);
  const [hasLine2, setHasLine2] = useState(fields.address2.value !== '');
  const addLine2 = i18n.translate('AddressForm.addApartment');

  return (
    <Box gap="300">
      <Field
        {...fields.address1}
        label={i18n.translate('AddressForm.addressLabel')}
        autoFocus={autoFocus}
      />
      {hasLine2 ? (
        <Field {...fields.address2} label={i18n.translate('AddressForm.address2Label')} />
      ) : (
        <SinglePressable
          accessibilityLabel={addLine2}
          trackingName="AddressFormAddAddressLine2"
          onPress={() => setHasLine2(true)}
        >
          <Box flexDirection="row" alignItems="center" gap="200" paddingVertical="100">
            <Icon type="plus-circle" color="icon-secondary" />
            <Text variant="body" color="text-secondary" flex={1}>
              {addLine2}
            </Text>
          </Box>
        </SinglePressable>
      )}
      <Halves>
        <Field {...fields.city} label={i18n.translate('AddressForm.cityLabel')} />
        <Field
          {...fields.province}
          label={i18n.translate('AddressForm.stateLabel')}
          autoCapitalize="words"
        />
      </Halves>
      <Halves>
        <Field
          {...fields.zip}
          label={i18n.translate('AddressForm.zipLabel')}
          keyboardType="number-pad"
        />
        <Field
          label={i18n.translate('AddressForm.countryLabel')}
          value={i18n.translate('AddressForm.countryValue')}
          disabled
        />
      </Halves>
    </Box>
  );
}

const Field = ({ label, ...field }: ComponentProps<typeof TextField>) => (
  <TextField {...field} label={label} hideLabel placeholder={label} />
);

/** Puts two short fields side by side, or below each other with large text. */
function Halves({ children }: { children: [React.ReactNode, React.ReactNode] }) {
  const { flexDirection, isAccessibleFontScale } = useTextScaleSettings();
  return (
    <Box flexDirection={flexDirection()} gap="300">
      {children.map((half, i) => (
        <Box key={i} flex={isAccessibleFontScale ? undefined : 1}>
          {half}
        </Box>
      ))}
    </Box>
  );
}
