import { ariaState, Box, keepFocus, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { isSecondTap, numberFormat, useDeviceValue, windowSize } from '@ledgora/platform';
import { type ReactNode, useRef, useState } from 'react';
import { type GestureResponderEvent, Pressable } from 'react-native';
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

  const type = (character: string, label = character, typedBy = character) => (
    <KeypadButton
      key={character}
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
    <Box>
      {digitRows.map((digits) => (
        <KeypadRow key={digits[0]}>{digits.map((digit) => type(digit))}</KeypadRow>
      ))}
      <KeypadRow>
        {showDecimalKey ? (
          type(separator, i18n.translate('NumericKeypad.decimalAccessibilityLabel'), '. ,')
        ) : (
          <Box testID="numeric-keypad-decimal-placeholder" width={keySize} height={keySize} />
        )}
        {type('0')}
        <KeypadButton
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
  size: number;
  label: string;
  /** In a browser: the keyboard's keys that press this one. */
  typedBy: string;
  disabled: boolean;
  onPress: () => void;
  children: ReactNode;
}

function KeypadButton({ size, label, typedBy, disabled, onPress, children }: KeypadButtonProps) {
  const { effectStyles } = useValtrioTheme();
  const finger = useFinger(size, onPress);
  return (
    <Pressable
      accessibilityRole="keyboardkey"
      // Browsers don't know the role of a key.
      role={process.env.EXPO_OS === 'web' ? 'button' : undefined}
      accessibilityLabel={label}
      {...ariaState({ disabled })}
      {...{ 'aria-keyshortcuts': process.env.EXPO_OS === 'web' ? typedBy : undefined }}
      disabled={disabled}
      {...(!disabled && finger.handlers)}
      {...keepFocus}
      onPress={(event) => {
        if (!isByFinger(event) && (isTyped(event) || !isSecondTap(event))) onPress();
      }}
    >
      {({ pressed }) => {
        const isDown = (pressed || finger.isDown) && !disabled;
        return (
          <Box
            width={size}
            height={size}
            alignItems="center"
            justifyContent="center"
            borderRadius="full"
            overflow="hidden"
            backgroundColor={isDown ? 'surface-elevated-strong' : undefined}
            style={isDown && effectStyles['borders-subtle']}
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

/**
 * Follows the finger on one key. Only one view of the app can be pressed at a time, so that of two
 * thumbs that overlap a `Pressable` loses one.
 */
function useFinger(keySize: number, onPress: () => void) {
  const [isDown, setDown] = useState(false);
  // A quick tap has ended before its start is drawn.
  const start = useRef<{ pageX: number; pageY: number }>(undefined);
  const handlers = {
    onTouchStart({ nativeEvent }: GestureResponderEvent) {
      start.current = nativeEvent.changedTouches[0];
      setDown(true);
    },
    onTouchCancel: () => setDown(false),
    onTouchEnd(event: GestureResponderEvent) {
      // The browser would make a click of the touch.
      event.preventDefault();
      setDown(false);
      const [end] = event.nativeEvent.changedTouches;
      if (!start.current || !end) return;
      const { pageX, pageY } = start.current;
      const hasSlipped = Math.hypot(end.pageX - pageX, end.pageY - pageY) >= keySize / 2;
      if (!hasSlipped && !isSecondTap({ nativeEvent: end })) onPress();
    },
  };
  return { isDown, handlers };
}
