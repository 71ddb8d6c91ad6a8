import { type SpacingKey, useTheme } from '@ledgora/design-tokens';
import { numberFormat, type TextInputInstance } from '@ledgora/platform';
import { type NativeMenuHandle, NativeMenuPicker } from '@ledgora/platform/components';
import { useEffect, useRef, useState } from 'react';
import type { TextInputProps, ViewStyle } from 'react-native';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Box, ReanimatedBox } from '../box';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';
import { Label, TextInput } from '../text-field';
import { Touchable } from '../touchable';
import type { PickerItem } from './items';
import { PickerBox, PickerSubsection } from './PickerBox';
import { PickerSelectIcon } from './PickerSelectIcon';

export interface TextFieldPickerProps
  extends Pick<TextInputProps, 'placeholder' | 'keyboardType' | 'disableFullscreenUI' | 'testID'> {
  value?: string;
  onChangeText: (text: string) => void;
  label?: string;
  items: readonly PickerItem[];
  /** The value of the chosen item. */
  selected?: string;
  onChangeSelection: (item: PickerItem) => void;
  error?: string;
  helperText?: string;
  disabled?: boolean;
  pickerAccessibilityLabel?: string;
  textInputAccessibilityLabel?: string;
}

const MENU_WIDTH_BEFORE_LAYOUT = 150;
const ROOM_BESIDE_LABELS = 40;
const SHIFT = { duration: 500, easing: Easing.out(Easing.exp) };

/**
 * A number and its unit in one field: the user types the number and chooses the unit from a menu.
 */
export function TextFieldPicker({
  value = '',
  onChangeText,
  label,
  placeholder,
  items,
  selected,
  onChangeSelection,
  error,
  helperText,
  disabled = false,
  keyboardType = 'decimal-pad',
  pickerAccessibilityLabel,
  textInputAccessibilityLabel = label ?? placeholder,
  ...passed
}: TextFieldPickerProps) {
  const { colors } = useTheme();
  const { fontScale, isAccessibleFontScale, flexDirection } = useTextScaleSettings();
  const input = useRef<TextInputInstance>(null);
  const menu = useRef<NativeMenuHandle>(null);
  const [hasFocus, setFocus] = useState(false);
  const [isMenuOpen, setMenuOpen] = useState(false);
  const [menuWidth, setMenuWidth] = useState(MENU_WIDTH_BEFORE_LAYOUT);
  const isRaised = value !== '' || hasFocus;
  const inputPlace = useInputPlace(!!label, isRaised);

  return (
    <Box>
      <Touchable
        accessible={false}
        accessibilityRole="none"
        importantForAccessibility="no"
        tabIndex={-1}
        onPress={() => {
          if (!isMenuOpen) input.current?.focus();
        }}
      >
        <PickerBox
          error={error}
          focused={hasFocus || isMenuOpen}
          disabled={disabled}
          minHeight={(label ? 60 : 45) * fontScale}
          flexDirection={flexDirection()}
          alignItems={isAccessibleFontScale ? 'stretch' : 'center'}
          justifyContent={isAccessibleFontScale ? 'space-between' : undefined}
          paddingVertical={isAccessibleFontScale && !label ? '0' : '300'}
        >
          {label && (
            <Label
              label={label}
              variant={isRaised ? 'label' : 'placeholder'}
              icon={false}
              disabled={disabled}
            />
          )}
          <ReanimatedBox
            flex={isAccessibleFontScale ? undefined : 1}
            flexDirection="row"
            paddingTop={isAccessibleFontScale && !label ? '300' : undefined}
            style={inputPlace}
          >
            <TextInput
              {...passed}
              ref={input}
              textVariant="body-md"
              color={disabled ? 'text-disabled' : 'text'}
              placeholderTextColor={colors[disabled ? 'text-disabled' : 'text-secondary']}
              placeholder={hasFocus || !label ? placeholder : ''}
              value={value}
              // Keypads have a point where the phone may write a comma.
              onChangeText={(text) =>
                onChangeText(text.replaceAll('.', numberFormat.get().decimalSeparator ?? '.'))
              }
              editable={!disabled}
              keyboardType={keyboardType}
              accessibilityLabel={textInputAccessibilityLabel}
              onFocus={() => setFocus(true)}
              onBlur={() => setFocus(false)}
              style={{
                flex: 1,
                minWidth: 0,
                zIndex: 1,
                paddingRight: 8,
                backgroundColor: colors['bg-transparent'],
              }}
            />
          </ReanimatedBox>
          <Unit
            items={items}
            selected={selected}
            onChange={onChangeSelection}
            disabled={disabled}
            hasLabel={!!label}
            isMenuOpen={isMenuOpen}
            openMenu={() => menu.current?.launchMenu()}
            accessibilityLabel={pickerAccessibilityLabel}
          />
          <Box
            aria-hidden
            importantForAccessibility="no-hide-descendants"
            position="absolute"
            top={0}
            right={0}
            bottom={0}
            width={menuWidth}
            zIndex={-1}
          >
            <NativeMenuPicker
              ref={menu}
              items={items}
              selectedItemValue={selected}
              disabled={disabled}
              onActionPress={({ nativeEvent }) => {
                const chosen = items.find((item) => item.value === nativeEvent.value);
                if (chosen) onChangeSelection(chosen);
              }}
              onMenuStateChange={({ nativeEvent }) => {
                if (nativeEvent.isMenuOpen) input.current?.blur();
                setMenuOpen(nativeEvent.isMenuOpen);
              }}
            >
              {/* Never seen: the menu becomes as wide as its widest label. */}
              <Box
                opacity={0}
                alignSelf="flex-start"
                onLayout={({ nativeEvent }) => {
                  const { width } = nativeEvent.layout;
                  if (width > 0) setMenuWidth(width + ROOM_BESIDE_LABELS);
                }}
              >
                {items.map((item) => (
                  <Text key={item.value} variant="body-md">
                    {item.label}
                  </Text>
                ))}
              </Box>
            </NativeMenuPicker>
          </Box>
        </PickerBox>
      </Touchable>
      <PickerSubsection error={error} helperText={helperText} />
    </Box>
  );
}

/** Below a label that has moved up, the text moves down a little. */
function useInputPlace(hasLabel: boolean, isRaised: boolean) {
  const { spacing } = useTheme();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  const raised: SpacingKey = isAccessibleFontScale ? '400' : '200';
  const resting: SpacingKey = isAccessibleFontScale ? '300' : '0';
  const target = hasLabel ? spacing[isRaised ? raised : resting] * fontScale : 0;
  const offset = useSharedValue(target);
  useEffect(() => {
    offset.value = withTiming(target, SHIFT);
  }, [target, offset]);
  return useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
}

interface UnitProps {
  items: readonly PickerItem[];
  selected?: string;
  onChange: (item: PickerItem) => void;
  disabled: boolean;
  hasLabel: boolean;
  isMenuOpen: boolean;
  openMenu(): void;
  accessibilityLabel?: string;
}

/** The chosen item. A screen reader steps through the items, as the arrow keys do. */
function Unit({
  items,
  selected,
  onChange,
  disabled,
  hasLabel,
  isMenuOpen,
  openMenu,
  accessibilityLabel,
}: UnitProps) {
  const index = items.findIndex(({ value }) => value === selected);
  const shown = selected ? items[index] : items[0];
  const ink = disabled ? 'text-disabled' : 'text';

  const step = (by: 1 | -1) => {
    if (disabled) return;
    // Without a selection, both directions select the first item.
    const next = index < 0 ? items[0] : items.at((index + by) % items.length);
    if (next) onChange(next);
  };
  return (
    <Box
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ text: items[index]?.accessibilityLabel }}
      accessibilityState={{ disabled }}
      accessibilityActions={disabled ? [] : [{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => {
        if (nativeEvent.actionName === 'increment') step(1);
        if (nativeEvent.actionName === 'decrement') step(-1);
      }}
      aria-disabled={disabled}
      aria-valuetext={items[index]?.accessibilityLabel ?? shown?.label}
      aria-valuemin={1}
      aria-valuemax={items.length}
      aria-valuenow={Math.max(index, 0) + 1}
      tabIndex={disabled ? -1 : 0}
      onKeyDown={(event) => {
        const act = {
          ArrowDown: () => step(1),
          ArrowUp: () => step(-1),
          Enter: openMenu,
          ' ': openMenu,
        }[event.nativeEvent.key];
        if (!act) return;
        event.preventDefault();
        act();
      }}
      zIndex={1}
      // In large type it reaches over the text field, which has to take the touches there.
      pointerEvents="box-none"
    >
      <Touchable
        accessible={false}
        accessibilityRole="none"
        importantForAccessibility="no-hide-descendants"
        tabIndex={-1}
        disabled={disabled}
        onPress={openMenu}
        style={useTouchArea(hasLabel)}
      >
        <Box aria-hidden flexDirection="row" alignItems="center" justifyContent="space-between">
          <Text variant="body-md" color={ink} flexShrink={1}>
            {shown?.label ?? ''}
          </Text>
          <PickerSelectIcon focused={isMenuOpen} color={ink} />
        </Box>
      </Touchable>
    </Box>
  );
}

/** Reaches over the frame's padding to its edges, while the content stays where it is. */
function useTouchArea(hasLabel: boolean): ViewStyle {
  const { spacing } = useTheme();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  const vertical = (spacing['400'] + (hasLabel ? 4 : 0)) * fontScale;
  const across = { paddingRight: spacing['300'] + 1, paddingLeft: spacing['200'] };
  if (isAccessibleFontScale)
    return {
      ...across,
      marginTop: spacing[hasLabel ? '600' : '200'] * fontScale,
      marginBottom: hasLabel ? -spacing['300'] : 0,
      paddingTop: vertical,
      paddingBottom: spacing['300'],
    };
  return {
    ...across,
    marginRight: -across.paddingRight,
    marginLeft: -across.paddingLeft,
    marginVertical: -vertical,
    paddingVertical: vertical,
  };
}
