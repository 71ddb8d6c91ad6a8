import { type ColorKey, type TextVariantKey, useTheme } from '@ledgora/design-tokens';
import {
  fontScale,
  fontScaleLeftToApp,
  keyboard,
  type TextInputInstance,
  useDeviceValue,
} from '@ledgora/platform';
import {
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
  type TextStyle,
} from 'react-native';
import { isProbatoRunning } from '../harness/idling';
import { useTextStart } from './useTextStart';

const FOCUS_DELAY_MS = 100;

export interface TextInputProps extends PlatformTextInputProps {
  ref?: Ref<TextInputInstance>;
  textVariant: TextVariantKey;
  color?: ColorKey;
}

/** A text input in the theme's type. */
export function TextInput({
  ref,
  textVariant,
  color = 'text',
  autoFocus = false,
  style,
  ...props
}: TextInputProps) {
  const { colors, dimensions, spacing, textVariants } = useTheme();
  const { fontFamily, fontSize = 0, fontWeight } = textVariants[textVariant] as TextStyle;
  const scale = useDeviceValue(fontScale);
  const scaleLeft = useDeviceValue(fontScaleLeftToApp);
  const input = useRef<TextInputInstance>(null);
  const start = useTextStart(input, props);
  const prepareFocus = useEffectEvent(start.prepareFocus);
  // Only once: React would call a function `ref` again at every keystroke.
  useImperativeHandle(ref, () => input.current as TextInputInstance, []);
  useLayoutEffect(() => {
    const field = input.current;
    if (process.env.EXPO_OS === 'web' || !field) return;
    // React Native's own `focus` asks for the keyboard once at most, often too early.
    const focus = field.focus.bind(field);
    field.focus = () => {
      prepareFocus();
      focus();
      keyboard.open(field);
    };
    return () => {
      field.focus = focus;
      // React Native forgets an input that goes away before it closes the keyboard, which would then cover the next
      // page. This runs first. It can go with React Native 0.88.
      field.blur();
    };
  }, []);

  // The keyboard doesn't open if the input is focused while the screen is still being drawn.
  const wantsFocus = useRef(autoFocus && !isProbatoRunning());
  useEffect(() => {
    if (!wantsFocus.current) return;
    const timer = setTimeout(() => {
      wantsFocus.current = false;
      input.current?.focus();
    }, FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  const least = spacing['100'];
  const vertical = Math.max((dimensions.minimalHitArea - fontSize * scale) / 2, least);
  return (
    <PlatformTextInput
      placeholderTextColor={colors['text-secondary']}
      hitSlop={{ top: vertical, bottom: vertical, left: least, right: least }}
      // On its side, a phone would cover the whole form with an editor of its own, without label and error.
      disableFullscreenUI
      {...props}
      {...start.inputProps}
      ref={input}
      style={[
        {
          fontFamily,
          fontSize: fontSize * scaleLeft,
          fontWeight,
          color: colors[color],
          padding: 0,
        },
        style,
      ]}
    />
  );
}
