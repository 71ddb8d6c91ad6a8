import { ariaState, Box, keepFocus, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { isSecondTap, numberFormat, useDeviceValue, windowSize } from '@ledgora/platform';
import { type ReactNode, useImperativeHandle, useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet } from 'react-native';
import { Icon } from '#components/icons';
import { numericKeypadStrings } from './strings';
import { type KeypadFingers, useFingers } from './useFingers';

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

interface NumericKeypadProps {
  /** A digit, or the decimal separator of this phone. */
  onInput: (character: string) => void;
  onDeletePress: () => void;
  disabled?: boolean;
  showDecimalKey?: boolean;
}

/** Types amounts and PINs. The screen decides how a key changes the text. */
export function NumericKeypad({
  onInput,
  onDeletePress,
  disabled = false,
  showDecimalKey = true,
}: NumericKeypadProps) {
  const [i18n] = useI18n(numericKeypadStrings);
  const { keySize } = getNumericKeypadKeySize(useDeviceValue(windowSize).height);
  const separator = useDeviceValue(numberFormat).decimalSeparator || '.';
  const fingers = useFingers(keySize);

  const type = (place: number, character: string, label = character, typedBy = character) => (
    <KeypadButton
      key={character}
      fingers={fingers}
      place={place}
      size={keySize}
      label={label}
      typedBy={typedBy}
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
    <Box onLayout={fingers.measure} {...fingers.handlersOf()}>
      {digitRows.map((digits) => (
        <KeypadRow key={digits[0]}>
          {digits.map((digit) => type(Number(digit) - 1, digit))}
        </KeypadRow>
      ))}
      <KeypadRow>
        {showDecimalKey ? (
          type(9, separator, i18n.translate('NumericKeypad.decimalAccessibilityLabel'), '. ,')
        ) : (
          <Box
            testID="numeric-keypad-decimal-placeholder"
            width={keySize}
            height={keySize}
            style={styles.face}
          />
        )}
        {type(10, '0')}
        <KeypadButton
          fingers={fingers}
          place={11}
          size={keySize}
          label={i18n.translate('NumericKeypad.deleteAccessibilityLabel')}
          typedBy="Backspace"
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
  fingers: KeypadFingers;
  /** Its number, counted row by row from 0. */
  place: number;
  size: number;
  label: string;
  /** In a browser: the keyboard's keys that press this one. */
  typedBy: string;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

function KeypadButton({
  fingers,
  place,
  size,
  label,
  typedBy,
  disabled,
  onPress,
  children,
}: KeypadButtonProps) {
  const { effectStyles } = useValtrioTheme();
  const [isHeld, setHeld] = useState(false);
  useImperativeHandle(fingers.refTo(place), () => ({ disabled, press: onPress, setHeld }));
  return (
    <Pressable
      accessibilityRole="keyboardkey"
      // Browsers don't know the role of a key.
      role={process.env.EXPO_OS === 'web' ? 'button' : undefined}
      accessibilityLabel={label}
      {...ariaState({ disabled })}
      {...{ 'aria-keyshortcuts': process.env.EXPO_OS === 'web' ? typedBy : undefined }}
      disabled={disabled}
      {...fingers.handlersOf(place)}
      {...keepFocus}
      onPress={(event) => {
        if (!isByFinger(event) && (isTyped(event) || !isSecondTap(event))) onPress();
      }}
    >
      {({ pressed }) => {
        // On a phone the first finger's key stays `pressed` until the last finger is lifted.
        const isDown = (isHeld || (process.env.EXPO_OS === 'web' && pressed)) && !disabled;
        return (
          <Box
            width={size}
            height={size}
            alignItems="center"
            justifyContent="center"
            borderRadius="full"
            overflow="hidden"
            backgroundColor={isDown ? 'surface-elevated-strong' : undefined}
            style={[styles.face, isDown && effectStyles['borders-subtle']]}
          >
            {children}
          </Box>
        );
      }}
    </Pressable>
  );
}

const isByFinger = (event?: GestureResponderEvent) => !!event?.nativeEvent?.changedTouches?.length;

/** In a browser: whether a keyboard's key caused the press, which then isn't the second tap of a double tap. */
const isTyped = (event?: GestureResponderEvent) =>
  (event?.nativeEvent as { detail?: number } | undefined)?.detail === 0;

const styles = StyleSheet.create({
  // A phone then tells where in the key or the keypad a finger is, and not where in this.
  face: { pointerEvents: 'none' },
});
