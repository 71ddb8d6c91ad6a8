import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { TextInputInstance } from '@ledgora/platform';
import { type Ref, useRef, useState } from 'react';
import type { TextInputProps } from 'react-native';
import { useRevealInput } from '#components/form-scroll';
import { Icon } from '#components/icons';

export interface TextFieldProps
  extends Omit<TextInputProps, 'value' | 'onChange' | 'onFocus' | 'onBlur'> {
  label: string;
  value: string;
  onChange?: (text: string) => void;
  helperText?: string;
  /** `true` only marks the field; a text is also shown below it. */
  error?: boolean | string;
  disabled?: boolean;
  icon?: GlyphName;
  prefix?: string;
  suffix?: string;
  hint?: string;
  inputRef?: Ref<TextInputInstance>;
  onFocus?: () => void;
  onBlur?: () => void;
}

interface FieldLook {
  disabled: boolean;
  error: boolean;
  focused: boolean;
  pressed: boolean;
}

export function getContainerStyle({ disabled, error, focused, pressed }: FieldLook) {
  if (disabled) return ['surface-sunken', undefined] as const;
  const ground = pressed && !focused ? 'surface-sunken' : 'surface-elevated-strong';
  if (error) return [ground, focused ? 'borders-errorFocus' : 'borders-error'] as const;
  if (focused) return [ground, 'borders-focus'] as const;
  return [ground, pressed ? 'borders-strong' : 'borders-subtle'] as const;
}

const joined = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(', ');

/**
 * The state that all of the app's text fields share: their colours, and their labels for screen
 * readers.
 */
export function useTextFieldState({
  label,
  value,
  onChange,
  placeholder,
  helperText,
  error,
  disabled = false,
  icon,
  prefix,
  suffix,
  hint,
  inputRef,
  onFocus,
  onBlur,
  testID,
  ...textInputProps
}: TextFieldProps) {
  const { colors, effectStyles } = useValtrioTheme();
  const [focused, setFocused] = useState(false);
  const [pressed, setPressed] = useState(false);
  const input = useRef<TextInputInstance>(null);
  const revealInput = useRevealInput();
  const hasError = !!error;
  const errorMessage = typeof error === 'string' ? error : undefined;
  const [ground, effect] = getContainerStyle({ disabled, error: hasError, focused, pressed });
  const ink: ColorKey = disabled ? 'content-secondary' : 'content-primary';

  // Always the same function: React calls a new one at every keystroke.
  const latestRef = useRef(inputRef);
  latestRef.current = inputRef;
  const [setInput] = useState(() => (element: TextInputInstance | null) => {
    input.current = element;
    const ref = latestRef.current;
    if (typeof ref === 'function') ref(element);
    else if (ref) ref.current = element;
  });

  return {
    setInput,
    focused,
    hasError,
    errorMessage,
    label,
    value,
    onChange,
    placeholder,
    disabled,
    icon,
    testID,
    accessibleLabel: joined(label, errorMessage),
    // Android's screen reader skips the label of a field with a value, or reads the placeholder in its place. It always
    // reads the hint.
    accessibleHint:
      joined(value && label, (value || placeholder) && errorMessage, helperText, suffix, hint) ||
      undefined,
    handleFocus() {
      setFocused(true);
      revealInput(input.current);
      onFocus?.();
    },
    handleBlur() {
      setFocused(false);
      onBlur?.();
    },
    handlePressIn: () => setPressed(true),
    handlePressOut: () => setPressed(false),
    handlePress: () => input.current?.focus(),
    containerStyle: [{ backgroundColor: colors[ground] }, effect && effectStyles[effect]],
    placeholderColor: colors['text-disabled'],
    ink,
    leftIcon: icon && <Icon type={icon} color={disabled ? 'icon-disabled' : 'icon'} />,
    leftContent: prefix && (
      <Text variant="body" color={ink}>
        {prefix}
      </Text>
    ),
    rightContent: suffix && (
      <Text variant="bodySmall+" color={disabled ? 'text-disabled' : 'content-secondary'}>
        {suffix}
      </Text>
    ),
    descriptionContent: (helperText || errorMessage) && (
      <FieldDescription helperText={helperText} errorMessage={errorMessage} />
    ),
    textInputProps,
  };
}

const FieldDescription = ({
  helperText,
  errorMessage,
}: {
  helperText?: string;
  errorMessage?: string;
}) => (
  <>
    {helperText && (
      <Text variant="bodySmall" color="content-secondary" paddingHorizontal="400">
        {helperText}
      </Text>
    )}
    {errorMessage && (
      <Box flexDirection="row" alignItems="center" gap="100" paddingHorizontal="400">
        <Icon type="alert-circle-filled" size="small" color="icon-critical" />
        <Text variant="bodySmall+" color="text-critical" flex={1}>
          {errorMessage}
        </Text>
      </Box>
    )}
  </>
);
