import { ReanimatedBox } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { announce, appState, screenReader, type TextInputInstance } from '@ledgora/platform';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
// biome-ignore lint/plugin: the system's keyboard stays closed here
import { TextInput, type TextStyle } from 'react-native';
import {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { animations } from '#components/toasts';
import { deleteAt, deleteKey, type PinState, typeAt, typeKey } from './pinDigits';
import { pinDisplayStrings } from './strings';

export interface PinTextInputHandle {
  handleInput(character: string): void;
  handleDelete(): void;
}

export interface PinTextInputProps {
  ref?: Ref<PinTextInputHandle>;
  /** Which code is asked for. */
  title: string;
  length?: number;
  error?: boolean;
  masked?: boolean;
  disabled?: boolean;
  /** The digits typed so far. */
  onChange?: (digits: string) => void;
}

const CELL_SIZE = 64;

/** A short code with a cell for each digit. It is typed on the screen's own keypad. */
export function PinTextInput({
  ref,
  title,
  length = 4,
  error = false,
  masked = false,
  disabled = false,
  onChange,
}: PinTextInputProps) {
  const [state, setState] = useState<PinState>(() => ({
    digits: new Array(length).fill(''),
    focused: 0,
  }));
  const [i18n] = useI18n(pinDisplayStrings);
  const cellLabel = (number: number) =>
    i18n.translate('PinDisplay.cellLabel', { number: String(number), count: String(length) });
  const latest = useRef(state);
  const cells = useRef<(TextInputInstance | null)[]>([]);
  /** The cells that the focus was sent to and hasn't been reported from yet. */
  const focusMoves = useRef<(number | undefined)[]>([state.focused]);

  function change(next: PinState, byKeypad = false) {
    if (disabled || next === latest.current) return;
    const before = latest.current;
    latest.current = next;
    setState(next);
    if (next.focused !== before.focused) {
      // TalkBack follows the focus, and its user would have to find the keypad again after each digit.
      const staysOnKeypad = byKeypad && screenReader.get();
      focusMoves.current.push(staysOnKeypad ? undefined : next.focused);
      if (next.focused !== undefined && !staysOnKeypad) cells.current[next.focused]?.focus();
      else if (before.focused !== undefined) cells.current[before.focused]?.blur();
      if (next.focused !== undefined && staysOnKeypad) announce(cellLabel(next.focused + 1));
    }
    onChange?.(next.digits.join(''));
  }
  /** Doesn't call `onChange`, since the digits are the same. */
  function noteFocus(focused: number | undefined) {
    latest.current = { ...latest.current, focused };
    setState(latest.current);
  }
  /** A busy phone reports the focus of a cell only after the next digit, which has moved it on. */
  function isOutdated(focused: number) {
    const moves = focusMoves.current;
    const index = moves.indexOf(focused);
    moves.splice(0, index + 1);
    return index !== -1 && moves.length > 0;
  }

  useImperativeHandle(ref, () => ({
    handleInput: (character) => change(typeKey(latest.current, character), true),
    handleDelete: () => change(deleteKey(latest.current), true),
  }));
  const dropFocus = useEffectEvent(() => {
    const { focused } = latest.current;
    if (focused !== undefined) cells.current[focused]?.blur();
  });
  useEffect(() => {
    if (disabled) dropFocus();
  }, [disabled]);
  // When the user returns, Android opens its keyboard for a focused cell, whatever `showSoftInputOnFocus` says.
  // Without a focus the keypad types into the first empty cell.
  useEffect(
    () =>
      appState.subscribe((name) => {
        if (process.env.EXPO_OS !== 'web' && name === 'background') dropFocus();
      }),
    [],
  );

  return (
    <ReanimatedBox
      flexDirection="row"
      justifyContent="center"
      gap="200"
      paddingHorizontal="200"
      style={useShake(error)}
    >
      {state.digits.map((digit, i) => (
        <PinCell
          key={i}
          // The first one takes the focus at each step, and with it the screen reader goes past the title.
          label={i === 0 ? `${title.replaceAll('\n', ' ')}, ${cellLabel(1)}` : cellLabel(i + 1)}
          ref={(cell) => {
            cells.current[i] = cell;
          }}
          value={digit && masked ? '•' : digit}
          autoFocus={i === 0}
          look={{ error, disabled, focused: state.focused === i }}
          onChangeText={(text) => change(typeAt(latest.current, i, text))}
          onBackspace={() => change(deleteAt(latest.current, i))}
          onFocus={() => {
            if (!isOutdated(i)) noteFocus(i);
          }}
          onBlur={() => {
            if (latest.current.focused === i) noteFocus(undefined);
          }}
        />
      ))}
    </ReanimatedBox>
  );
}

/** Shakes the digits when the code was wrong. */
function useShake(error: boolean) {
  const { kickOffset, kickDuration, spring } = animations.shake;
  const offset = useSharedValue(0);
  useEffect(() => {
    if (!error) return;
    offset.value = withSequence(
      withTiming(-kickOffset, { duration: kickDuration }),
      withSpring(0, spring),
    );
  }, [error, offset, kickOffset, kickDuration, spring]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
}

interface PinCellProps {
  ref: Ref<TextInputInstance>;
  label: string;
  value: string;
  autoFocus: boolean;
  look: { error: boolean; disabled: boolean; focused: boolean };
  onChangeText: (text: string) => void;
  onBackspace: () => void;
  onFocus: () => void;
  onBlur: () => void;
}

function PinCell({
  look: { error, disabled, focused },
  label,
  onBackspace,
  ...input
}: PinCellProps) {
  const { colors, effectStyles, textVariants } = useValtrioTheme();
  const { fontFamily, fontWeight } = textVariants['body-md/medium'];
  const effect = error
    ? focused
      ? 'borders-errorFocus'
      : 'borders-error'
    : focused
      ? 'borders-focus'
      : 'borders-subtle';
  const style: TextStyle = {
    width: CELL_SIZE,
    // Beside the keypad of a narrow window there is less room.
    flexShrink: 1,
    minWidth: 0,
    height: CELL_SIZE,
    borderRadius: 24,
    padding: 0,
    textAlign: 'center',
    fontFamily,
    fontSize: 26,
    fontWeight,
    color: colors[disabled ? 'content-secondary' : 'content-primary'],
    backgroundColor: colors[disabled ? 'surface-sunken' : 'surface-elevated-strong'],
  };
  return (
    <TextInput
      {...input}
      aria-label={label}
      editable={!disabled}
      showSoftInputOnFocus={false}
      keyboardType="number-pad"
      // On a phone any `inputMode` overrides the two lines above.
      inputMode={process.env.EXPO_OS === 'web' ? 'none' : undefined}
      maxLength={process.env.EXPO_OS === 'web' ? undefined : 1}
      contextMenuHidden
      autoCorrect={false}
      spellCheck={false}
      autoComplete="off"
      importantForAutofill="no"
      cursorColor={colors['text-highlight']}
      selectionColor={colors['text-highlight']}
      onKeyPress={({ nativeEvent }) => {
        if (nativeEvent.key === 'Backspace') onBackspace();
      }}
      style={[style, (error || !disabled) && effectStyles[effect]]}
    />
  );
}
