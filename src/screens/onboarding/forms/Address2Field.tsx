import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { Icon } from '#components/icons';
import { TextFieldLarge } from '#components/text-field';
import { SinglePressable } from '#components/tracked-pressable';
import { onboardingFieldStrings } from './strings';

interface Address2FieldProps {
  value: string;
  onChange: (text: string) => void;
  trackingName: string;
}

/** The optional second line of an address. */
export function Address2Field({ value, onChange, trackingName }: Address2FieldProps) {
  const [i18n] = useI18n(onboardingFieldStrings);
  const [isExpanded, setExpanded] = useState(value !== '');
  const add = i18n.translate('addApartment');

  if (isExpanded)
    return (
      <TextFieldLarge
        label={i18n.translate('address2')}
        value={value}
        onChange={onChange}
        autoCapitalize="words"
        autoCorrect={false}
      />
    );
  return (
    <SinglePressable
      accessibilityLabel={add}
      trackingName={trackingName}
      onPress={() => setExpanded(true)}
    >
      <Box flexDirection="row" alignItems="center" gap="200" paddingVertical="200">
        <Icon type="plus-circle" color="icon-secondary" fontScaling={false} />
        <Text variant="body" color="text-secondary" flex={1}>
          {add}
        </Text>
      </Box>
    </SinglePressable>
  );
}
