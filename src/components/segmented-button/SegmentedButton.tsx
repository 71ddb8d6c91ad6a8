import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { TrackedPressable } from '#components/tracked-pressable';

interface SegmentedButtonOption<Value extends string> {
  value: Value;
  label: string;
  accessibilityLabel?: string;
  disabled?: boolean;
}

export interface SegmentedButtonProps<Value extends string> {
  options: readonly SegmentedButtonOption<Value>[];
  selectedValue: Value;
  onChange: (value: Value) => void;
  disabled?: boolean;
  testID?: string;
  trackingName?: string;
}

/** A few choices side by side, of which one is selected. With large texts each has its own line. */
export function SegmentedButton<Value extends string>({
  options,
  selectedValue,
  onChange,
  disabled = false,
  testID,
  trackingName,
}: SegmentedButtonProps<Value>) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  return (
    <Box
      testID={testID}
      role="radiogroup"
      flexDirection={isAccessibleFontScale ? 'column' : 'row'}
      borderRadius="full"
    >
      {options.map((option) => {
        const selected = option.value === selectedValue;
        const isDisabled = disabled || !!option.disabled;
        return (
          <TrackedPressable
            key={option.value}
            style={!isAccessibleFontScale && { flex: 1, minWidth: 0 }}
            accessibilityRole="radio"
            accessibilityLabel={option.accessibilityLabel}
            accessibilityState={{ selected, checked: selected, disabled: isDisabled }}
            disabled={isDisabled}
            trackingName={trackingName}
            componentValue={option.value}
            onPress={() => {
              if (!selected) onChange(option.value);
            }}
          >
            <Box
              minHeight={34}
              alignItems="center"
              justifyContent="center"
              paddingHorizontal="200"
              borderRadius="full"
              backgroundColor={selected ? 'surface-sunken' : undefined}
            >
              <Text
                variant="body+"
                color={selected && !isDisabled ? 'text' : 'text-disabled'}
                numberOfLines={1}
              >
                {option.label}
              </Text>
            </Box>
          </TrackedPressable>
        );
      })}
    </Box>
  );
}
