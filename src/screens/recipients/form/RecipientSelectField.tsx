import {
  Box,
  ComponentType,
  OverlayTray,
  OverlayTrayOptionList,
  Text,
  type TrackingProps,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { keyboard } from '@ledgora/platform';
import { useState } from 'react';
import { Icon } from '#components/icons';
import { getContainerStyle } from '#components/text-field';
import { SinglePressable } from '#components/tracked-pressable';

interface RecipientSelectFieldProps extends TrackingProps {
  label: string;
  options: readonly { label: string; value: string }[];
  selectedValue?: string;
  placeholder?: string;
  disabled?: boolean;
  error?: string;
  testID?: string;
  onChange?: (value: string) => void;
  /** Called when the picker closes, with or without a choice. */
  onBlur?: () => void;
}

/** Looks like the text fields around it, but its value is picked from a list. */
export function RecipientSelectField({
  label,
  options,
  selectedValue,
  placeholder,
  disabled = false,
  error,
  testID,
  onChange,
  onBlur,
  ...tracking
}: RecipientSelectFieldProps) {
  const [isOpen, setOpen] = useState(false);
  const selected = options.find(({ value }) => value === selectedValue);
  const accessibilityLabel = [label, selected?.label, error].filter(Boolean).join(', ');
  const face = { label, text: selected?.label ?? placeholder, isChosen: !!selected, disabled };

  if (!onChange || disabled)
    return (
      <Box accessible accessibilityLabel={accessibilityLabel} testID={testID}>
        <Face {...face} error={error} pressed={false} />
      </Box>
    );
  return (
    <>
      <SinglePressable
        {...tracking}
        accessibilityLabel={accessibilityLabel}
        componentType={ComponentType.ListItem}
        testID={testID}
        onPress={() => {
          keyboard.dismiss();
          setOpen(true);
        }}
      >
        {({ pressed }) => <Face {...face} error={error} pressed={pressed} />}
      </SinglePressable>
      <OverlayTray
        visible={isOpen}
        title={label}
        onDismiss={() => {
          setOpen(false);
          onBlur?.();
        }}
      >
        <OverlayTrayOptionList
          options={options}
          selected={selectedValue ? [selectedValue] : []}
          onChange={([value]) => {
            if (value) {
              onChange(value);
              onBlur?.();
            }
            setOpen(false);
          }}
        />
      </OverlayTray>
    </>
  );
}

interface FaceProps {
  label: string;
  text?: string;
  isChosen: boolean;
  disabled: boolean;
  error?: string;
  pressed: boolean;
}

function Face({ label, text, isChosen, disabled, error, pressed }: FaceProps) {
  const { effectStyles } = useValtrioTheme();
  const look = { disabled, error: !!error, pressed, focused: false };
  const [ground, effect] = getContainerStyle(look);
  return (
    <Box gap="100">
      <Box
        flexDirection="row"
        alignItems="center"
        gap="200"
        minHeight={64}
        paddingHorizontal="400"
        paddingVertical="200"
        borderRadius="rounded-md"
        backgroundColor={ground}
        style={effect && effectStyles[effect]}
      >
        <Box flex={1} gap="200" paddingBottom="100">
          <Text variant="bodyMini" color={error ? 'text-critical' : 'content-secondary'}>
            {label}
          </Text>
          <Text
            variant="body"
            color={isChosen && !disabled ? 'content-primary' : 'content-secondary'}
          >
            {text}
          </Text>
        </Box>
        <Icon type="select" color={disabled ? 'icon-disabled' : 'icon'} />
      </Box>
      {error && (
        <Box flexDirection="row" alignItems="center" gap="100" paddingHorizontal="400">
          <Icon type="alert-circle-filled" size="small" color="icon-critical" />
          <Text variant="bodySmall+" color="text-critical" flex={1}>
            {error}
          </Text>
        </Box>
      )}
    </Box>
  );
}
