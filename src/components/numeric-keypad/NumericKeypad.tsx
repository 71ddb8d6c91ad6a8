import { ariaState, Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { numberFormat, useDeviceValue, windowSize } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { Icon } from '#components/icons';
import { numericKeypadStrings } from './strings';

const digitRows = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
];
const DELETE_GLYPH_SIZE = 36;
const MAX_FONT_SCALE = 1.5;

export function getNumericKeypadKeySize(windowHeight: number) {
  if (windowHeight <= 667) return { keySize: 56 };
  return { keySize: windowHeight <= 873 ? 64 : 72 };
}

export interface NumericKeypadProps {
  /** A digit, or the decimal separator of this phone. */
  onInput: (character: string) => void;
  onDeletePress: () => void;
  disabled?: boolean;
  showDecimalKey?: boolean;
}

/** Types amounts and PINs. What a key does to the text is for the screen to say. */
export function NumericKeypad({
  onInput,
  onDeletePress,
  disabled = false,
  showDecimalKey = true,
}: NumericKeypadProps) {
  const [i18n] = useI18n(numericKeypadStrings);
  const { keySize } = getNumericKeypadKeySize(useDeviceValue(windowSize).height);
  const separator = useDeviceValue(numberFormat).decimalSeparator || '.';

  const type = (character: string, label = character) => (
    <KeypadButton
      key={character}
      size={keySize}
      label={label}
      disabled={disabled}
      onPress={() => onInput(character)}
    >
      <Text
        variant="titleLarge+"
        color={disabled ? 'content-disabled' : undefined}
        maxFontSizeMultiplier={MAX_FONT_SCALE}
      >
        {character}
      </Text>
    </KeypadButton>
  );

  return (
    <Box>
      {digitRows.map((digits) => (
        <KeypadRow key={digits[0]}>{digits.map((digit) => type(digit))}</KeypadRow>
      ))}
      <KeypadRow>
        {showDecimalKey ? (
          type(separator, i18n.translate('NumericKeypad.decimalAccessibilityLabel'))
        ) : (
          <Box testID="numeric-keypad-decimal-placeholder" width={keySize} height={keySize} />
        )}
        {type('0')}
        <KeypadButton
          size={keySize}
          label={i18n.translate('NumericKeypad.deleteAccessibilityLabel')}
          disabled={disabled}
          onPress={onDeletePress}
        >
          <Icon
            type="chevron-left"
            size={DELETE_GLYPH_SIZE}
            color={disabled ? 'icon-disabled' : 'icon'}
          />
        </KeypadButton>
      </KeypadRow>
    </Box>
  );
}

const KeypadRow = ({ children }: { children: ReactNode[] }) => (
  <Box flexDirection="row">
    {children.map((key, i) => (
      <Box key={i} flex={1} alignItems="center">
        {key}
      </Box>
    ))}
  </Box>
);

interface KeypadButtonProps {
  size: number;
  label: string;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

function KeypadButton({ size, label, disabled, onPress, children }: KeypadButtonProps) {
  const { effectStyles } = useValtrioTheme();
  return (
    <Pressable
      accessibilityRole="keyboardkey"
      accessibilityLabel={label}
      {...ariaState({ disabled })}
      disabled={disabled}
      onPress={onPress}
    >
      {({ pressed }) => (
        <Box
          width={size}
          height={size}
          alignItems="center"
          justifyContent="center"
          borderRadius="full"
          overflow="hidden"
          backgroundColor={pressed ? 'surface-elevated-strong' : undefined}
          style={pressed && effectStyles['borders-subtle']}
        >
          {children}
        </Box>
      )}
    </Pressable>
  );
}
