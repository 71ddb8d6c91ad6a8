import { TextInput } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type TextStyle } from 'react-native';
import type { useTextFieldState } from './useTextFieldState';

type Field = ReturnType<typeof useTextFieldState>;

interface FieldFrameProps {
  field: Field;
  /** The minimum height at the usual text size; it grows with the text. */
  minHeight: number;
  children: ReactNode;
}

/** The box around the input. A press anywhere in it focuses the input. */
export function FieldFrame({ field, minHeight, children }: FieldFrameProps) {
  const { borderRadii, spacing } = useValtrioTheme();
  const scale = useDeviceValue(fontScale);
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={field.disabled}
      onPress={field.handlePress}
      onPressIn={field.handlePressIn}
      onPressOut={field.handlePressOut}
      style={[
        {
          flexDirection: 'row',
          alignItems: 'center',
          minHeight: minHeight * scale,
          paddingHorizontal: spacing['400'],
          gap: spacing['200'],
          borderRadius: borderRadii['rounded-md'],
        },
        field.containerStyle,
      ]}
    >
      {children}
    </Pressable>
  );
}

export const FieldInput = ({ field, style }: { field: Field; style?: StyleProp<TextStyle> }) => (
  <TextInput
    ref={field.setInput}
    textVariant="body"
    color={field.ink}
    accessibilityLabel={field.accessibleLabel}
    accessibilityHint={field.accessibleHint}
    aria-disabled={field.disabled}
    value={field.value}
    onChangeText={field.onChange}
    placeholder={field.placeholder}
    placeholderTextColor={field.placeholderColor}
    editable={!field.disabled}
    onFocus={field.handleFocus}
    onBlur={field.handleBlur}
    // Without `minWidth`, large text would push out the elements beside it.
    style={[{ flex: 1, minWidth: 0, textAlignVertical: 'center' }, style]}
    {...field.textInputProps}
  />
);
