import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { fontScale, type TextInputInstance, useDeviceValue } from '@ledgora/platform';
import { type ComponentProps, useRef, useState } from 'react';
import {
  type TextInputProps as PlatformTextInputProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
} from 'react-native';
import { Box } from '../box';
import { Icon } from '../icons';
import { Text } from '../text';
import { Touchable } from '../touchable';
import { Label } from './Label';
import { type FieldIcon, TextFieldIcon } from './TextFieldIcon';
import { TextInput } from './TextInput';
import { useFieldFocus } from './useFieldFocus';

/** The largest text scale below a field and beside its value. */
const MAX_FONT_SCALE = 2;

type Passed =
  | 'accessible'
  | 'accessibilityHint'
  | 'accessibilityLabel'
  | 'accessibilityValue'
  | 'autoCapitalize'
  | 'autoComplete'
  | 'autoCorrect'
  | 'autoFocus'
  | 'blurOnSubmit'
  | 'disableFullscreenUI'
  | 'inputAccessoryViewID'
  | 'keyboardType'
  | 'maxLength'
  | 'onAccessibilityAction'
  | 'onSubmitEditing'
  | 'returnKeyType'
  | 'scrollEnabled'
  | 'spellCheck'
  | 'testID';

export interface TextFieldProps extends Pick<PlatformTextInputProps, Passed> {
  value?: string;
  onChange?: (text: string) => void;
  label?: string;
  /** If there is a label, only shown with a prefix or a suffix. */
  placeholder?: string;
  helperText?: string;
  helperTextColor?: ColorKey;
  /** True marks the field as wrong; a text is also shown below it. */
  error?: string | boolean;
  errorTextColour?: ColorKey;
  icon?: FieldIcon;
  editable?: boolean;
  /** True focuses the field, false blurs it. Without it, only the user does. */
  focused?: boolean;
  onFocusChanged?: (focused: boolean) => void;
  focusShouldWaitForNavigation?: boolean;
  /** True grows with the text; a number above 1 is the minimum height, in lines. */
  multiline?: boolean | number;
  prefix?: string;
  suffix?: string;
  /** The input's own style; the field then has no frame. */
  style?: StyleProp<TextStyle>;
  backgroundColor?: ColorKey;
  valueColor?: ColorKey;
}

/** The kit's text field, with its label inside the frame. */
export function TextField({
  value = '',
  onChange,
  label,
  placeholder,
  helperText,
  helperTextColor = 'text-secondary',
  error,
  errorTextColour = 'text-critical',
  icon,
  editable = true,
  focused,
  onFocusChanged,
  focusShouldWaitForNavigation = true,
  multiline = false,
  prefix,
  suffix,
  style,
  backgroundColor = editable ? 'bg-surface' : 'bg-fill-disabled',
  valueColor = 'text',
  accessibilityLabel = label,
  accessibilityHint,
  ...passed
}: TextFieldProps) {
  const { borderRadii, colors, textVariants } = useTheme();
  const scale = useDeviceValue(fontScale);
  const input = useRef<TextInputInstance>(null);
  const [hasFocus, setFocus] = useState(focused === true);
  const [cursor, setCursor] = useState(() => (value ? endOf(value) : undefined));
  useFieldFocus({
    input,
    focused,
    waitsForNavigation: focusShouldWaitForNavigation,
    length: value.length,
    onGranted: () => setCursor(endOf(value)),
  });
  const changeFocus = (next: boolean) => {
    setFocus(next);
    onFocusChanged?.(next);
  };

  const hasContent = !!(value || prefix || suffix);
  // Android's screen reader skips the label of a field with a value, but reads its hint.
  const named = value ? [accessibilityLabel, typeof error === 'string' && error] : [];
  const hint = [...named, accessibilityHint].filter(Boolean).join(', ');
  const ink = editable ? valueColor : 'text-disabled';
  const border = borderOf({ editable, hasError: !!error, hasFocus });
  const lineHeight = textVariants['body-md'].lineHeight * scale;
  const lines = Number(multiline);

  return (
    <Box flex={style ? 1 : undefined}>
      <Touchable
        accessible={false}
        accessibilityRole="none"
        tabIndex={-1}
        disabled={!editable}
        onPress={() => {
          const wasInUse = input.current?.isFocused();
          // Also brings back a keyboard that the user has closed.
          input.current?.focus();
          // A press on the text itself has already placed the cursor.
          if (!wasInUse) setCursor(endOf(value));
        }}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          justifyContent="space-between"
          paddingHorizontal={style ? undefined : '300'}
          paddingTop={label ? 18 * scale : 10}
          paddingBottom={label ? 18 : 10}
          backgroundColor={backgroundColor}
          borderRadius="large"
          borderWidth={style || !border ? 0 : 1}
          borderColor={border}
        >
          {label && (
            <Label
              label={label}
              variant={hasContent ? 'label' : 'placeholder'}
              icon={!!icon}
              disabled={!editable}
            />
          )}
          {border && !style && (
            <Box
              pointerEvents="none"
              borderWidth={1}
              borderColor={border}
              borderRadius={borderRadii.large - 1}
              style={StyleSheet.absoluteFill}
              opacity={hasFocus || error ? 1 : 0}
            />
          )}
          <Box
            flex={1}
            flexDirection="row"
            alignItems="center"
            top={label && hasContent ? 9 * scale : 0}
          >
            {prefix && (
              <Affix
                text={prefix}
                color={ink}
                marginEnd="100"
                maxFontSizeMultiplier={MAX_FONT_SCALE}
              />
            )}
            <TextInput
              {...passed}
              ref={input}
              accessibilityLabel={accessibilityLabel}
              accessibilityHint={hint || undefined}
              textVariant="body-md"
              color={editable ? 'text' : 'text-disabled'}
              placeholderTextColor={colors[editable ? 'text-secondary' : 'text-disabled']}
              placeholder={!label || prefix || suffix ? placeholder : ''}
              value={value}
              onChangeText={onChange}
              editable={editable}
              multiline={lines > 0}
              selection={cursor}
              // From now on, the user places the cursor.
              onSelectionChange={() => setCursor(undefined)}
              onFocus={() => changeFocus(true)}
              onBlur={() => changeFocus(false)}
              style={[
                { flex: 1, minWidth: 0 },
                lines === 0 && { height: lineHeight },
                lines > 1 && {
                  textAlignVertical: 'top',
                  paddingTop: 2,
                  minHeight: lineHeight * lines,
                },
                style ?? { color: colors[ink], backgroundColor: 'transparent' },
              ]}
            />
            {suffix && <Affix text={suffix} color={ink} marginStart="100" />}
          </Box>
          {icon && <TextFieldIcon icon={icon} editable={editable} />}
        </Box>
      </Touchable>
      {!error && helperText && (
        <Text
          variant="body-xs"
          color={editable ? helperTextColor : 'text-disabled'}
          marginTop="100"
          marginHorizontal="300"
          maxFontSizeMultiplier={MAX_FONT_SCALE}
        >
          {helperText}
        </Text>
      )}
      {typeof error === 'string' && error && (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="100"
          marginTop="100"
          accessibilityLiveRegion="polite"
        >
          <Icon type="alert-circle" size="small" color={errorTextColour} />
          <Text
            variant="body-xs"
            color={errorTextColour}
            flexShrink={1}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
          >
            {error}
          </Text>
        </Box>
      )}
    </Box>
  );
}

const endOf = (text: string) => ({ start: text.length, end: text.length });

function borderOf(state: { editable: boolean; hasError: boolean; hasFocus: boolean }) {
  if (!state.editable) return undefined;
  if (state.hasError) return 'border-critical-secondary';
  return state.hasFocus ? 'border-highlight' : 'input-border';
}

/** A fixed text beside what is typed. */
const Affix = ({ text, ...props }: { text: string } & ComponentProps<typeof Text>) => (
  <Text aria-hidden variant="body-md" {...props}>
    {text}
  </Text>
);
