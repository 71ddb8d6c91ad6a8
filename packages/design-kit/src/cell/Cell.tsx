import {
  type AppTheme,
  type ColorKey,
  type TextVariantKey,
  useTheme,
} from '@ledgora/design-tokens';
import { type ReactNode, useMemo, useRef, useState } from 'react';
import type {
  AccessibilityState,
  LayoutChangeEvent,
  StyleProp,
  TextStyle,
  ViewProps,
  ViewStyle,
} from 'react-native';
import { Box, type BoxProps } from '../box';
import type { Edge } from '../layout/AppliedEdges';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { CheckboxIcon, type CheckboxIconProps, nextChecked, RadioButtonIcon } from '../selection';
import { Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';
import { CellContext, defaultCellVariant, defaultTitleVariant } from './CellContext';
import { CellMedia, type CellMediaProps } from './CellMedia';
import { Labels } from './Labels';

interface CellCheckbox {
  /** Drawn as a radio button when it is "single-select". */
  type?: string;
  checked?: CheckboxIconProps['checked'];
  onChange?: (checked: boolean) => void;
  title?: string;
  alignCheckbox?: ViewStyle['justifyContent'];
}

type Passed = 'onLongPress' | 'throttlingDisabled' | 'testID' | 'testOnlyPressed';

export interface CellProps
  extends Omit<BoxProps, 'children' | 'style' | 'testID'>,
    CellMediaProps,
    Pick<TouchableProps, Passed> {
  children?: ReactNode;
  /** Shown at the end of the row. */
  accessory?: ReactNode;
  /** Makes a press anywhere on the cell change it; `onPress` isn't called then. */
  checkbox?: CellCheckbox;
  disabled?: boolean;
  onPress?: TouchableProps['onPress'];
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Lets a screen reader reach the accessory. */
  accessibleAccessory?: boolean;
  /** With null, an accessory that is too wide moves below the content. */
  accessoryFlexDirection?: 'row' | 'column' | null;
  shrinkAccessory?: boolean;
  contentAlignment?: ViewStyle['alignItems'];
  boxFlexDirection?: ViewStyle['flexDirection'];
  safeAreaEdges?: readonly Edge[];
  titleVariant?: TextVariantKey;
  variant?: keyof AppTheme['cellVariants'];
  defaultBackgroundColor?: ColorKey;
  pressedBackgroundColor?: ColorKey;
  selectedBackgroundColor?: ColorKey;
  selectedPressedBackgroundColor?: ColorKey;
}

/** Hides an element from screen readers, in the words of both the phone and browsers. */
const screenReaderVisibility = (importance: ViewProps['importantForAccessibility']) => ({
  importantForAccessibility: importance,
  'aria-hidden': importance === 'no-hide-descendants' || undefined,
});

/** The kit's general row: a checkbox, a picture, any content and an accessory at its end. */
function PlainCell({
  children,
  accessory,
  icon,
  image,
  checkbox,
  disabled = false,
  onPress,
  onLongPress,
  selected = false,
  style,
  accessibilityRole,
  accessibilityLabel,
  accessibilityValue,
  accessibilityHint,
  accessibilityState,
  accessibilityActions,
  onAccessibilityAction,
  accessibleAccessory = false,
  accessoryFlexDirection = 'row',
  // A cell without a label of its own is called what it contains.
  importantForAccessibility = accessibilityLabel ? 'no-hide-descendants' : 'auto',
  throttlingDisabled = false,
  contentAlignment = 'center',
  safeAreaEdges = sideEdges,
  testID,
  testOnlyPressed = false,
  titleVariant = defaultTitleVariant,
  variant = defaultCellVariant,
  boxFlexDirection,
  defaultBackgroundColor = 'bg-transparent',
  pressedBackgroundColor = 'bg-surface-active',
  selectedBackgroundColor = 'bg-surface-secondary',
  selectedPressedBackgroundColor = 'bg-surface-secondary-active',
  shrinkAccessory = false,
  ...box
}: CellProps) {
  const { colors, textVariants } = useTheme();
  const { flexDirection, fontScale, isAccessibleFontScale } = useTextScaleSettings();
  const { lineHeight = 0 } = textVariants[titleVariant] as TextStyle;
  const titleHeight = lineHeight * fontScale;
  const { direction, onRowLayout, onAccessoryLayout } =
    useAccessoryDirection(accessoryFlexDirection);
  const context = useMemo(() => ({ titleVariant }), [titleVariant]);
  const isPressable = !!(onPress || onLongPress || checkbox);
  const isBeside = direction === 'row';

  const accessibility = {
    accessibilityRole: accessibilityRole ?? roleOf(checkbox),
    accessibilityLabel,
    accessibilityValue,
    accessibilityHint,
    accessibilityState: { ...stateOf(checkbox), ...(accessibilityState ?? { selected }) },
  };
  const row = (
    <CellContext value={context}>
      <Box
        paddingVertical="300"
        paddingHorizontal={variant === 'tight' ? '200' : '400'}
        flexDirection={direction}
        onLayout={onRowLayout}
        {...(!isPressable && {
          accessible: true,
          accessibilityActions,
          onAccessibilityAction,
          ...accessibility,
        })}
        {...box}
      >
        <Box
          flexGrow={1}
          flexShrink={1}
          flexDirection={boxFlexDirection ?? flexDirection()}
          alignItems={isAccessibleFontScale ? 'flex-start' : contentAlignment}
          accessible={false}
          {...screenReaderVisibility(importantForAccessibility)}
        >
          {checkbox && <Mark {...checkbox} disabled={disabled} minHeight={titleHeight} />}
          {(icon || image) && (
            <Box minHeight={titleHeight} justifyContent="center">
              <CellMedia icon={icon} image={image} />
            </Box>
          )}
          <Box flexGrow={1} flexShrink={1}>
            {checkbox?.title && (
              <Box minHeight={titleHeight}>
                <Text variant="body-md" color={disabled ? 'text-disabled' : undefined}>
                  {checkbox.title}
                </Text>
              </Box>
            )}
            {children}
          </Box>
        </Box>
        {accessory && (
          <Box
            flexShrink={shrinkAccessory ? 1 : 0}
            minWidth={shrinkAccessory ? 0 : undefined}
            marginLeft={isBeside ? '400' : undefined}
            alignSelf={isBeside ? 'center' : 'flex-start'}
            onLayout={onAccessoryLayout}
            {...screenReaderVisibility(accessibleAccessory ? 'yes' : 'no-hide-descendants')}
          >
            {accessory}
          </Box>
        )}
      </Box>
    </CellContext>
  );

  const background = (pressed: boolean) => {
    if (selected) return pressed ? selectedPressedBackgroundColor : selectedBackgroundColor;
    return pressed ? pressedBackgroundColor : defaultBackgroundColor;
  };
  if (!isPressable)
    return (
      <SafeAreaBox edges={safeAreaEdges}>
        <Box style={[style, { backgroundColor: colors[background(false)] }]}>{row}</Box>
      </SafeAreaBox>
    );
  return (
    <Touchable
      highlight
      accessible
      {...accessibility}
      disabled={disabled}
      onPress={checkbox ? () => checkbox.onChange?.(nextChecked(checkbox.checked)) : onPress}
      onLongPress={onLongPress}
      throttlingDisabled={throttlingDisabled}
      testID={testID}
      testOnlyPressed={testOnlyPressed}
      style={style}
      backgroundColor={({ pressed }) => background(pressed)}
    >
      <SafeAreaBox edges={safeAreaEdges}>{row}</SafeAreaBox>
    </Touchable>
  );
}

/** The static members, for wrappers that offer them too. */
export const StaticProps = { Labels };
export const Cell = Object.assign(PlainCell, StaticProps);

const isSingle = (checkbox: CellCheckbox) => checkbox.type === 'single-select';

function roleOf(checkbox?: CellCheckbox) {
  if (!checkbox) return undefined;
  return isSingle(checkbox) ? 'radio' : 'checkbox';
}

/**
 * Needed even beside the caller's own state: without it, screen readers call a ticked cell
 * unticked.
 */
const stateOf = (checkbox?: CellCheckbox): AccessibilityState | undefined =>
  checkbox && { checked: checkbox.checked === 'indeterminate' ? 'mixed' : !!checkbox.checked };

/** The checkbox or radio button before the content, as high as the title. */
function Mark({
  minHeight,
  disabled,
  alignCheckbox = 'flex-start',
  ...checkbox
}: CellCheckbox & { minHeight: number; disabled: boolean }) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  const { checked } = checkbox;
  if (isSingle(checkbox))
    return (
      <Box justifyContent={alignCheckbox} marginEnd="300">
        <Box minHeight={minHeight} justifyContent="center">
          <RadioButtonIcon checked={!!checked} disabled={disabled} />
        </Box>
      </Box>
    );
  return (
    <Box flexGrow={0}>
      <Box flexGrow={isAccessibleFontScale ? 0 : 2} justifyContent={alignCheckbox} marginEnd="300">
        <Box minHeight={minHeight} justifyContent="center">
          {/* Only drawn: the cell itself is the checkbox. */}
          <CheckboxIcon checked={checked} disabled={disabled} />
        </Box>
      </Box>
    </Box>
  );
}

/**
 * Puts the accessory beside the content, or below it if it is too wide. Only measures when the
 * width decides, because measuring would slow long lists. The result applies from the next render
 * on.
 */
function useAccessoryDirection(asked: 'row' | 'column' | null) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  const [isTooWide, setTooWide] = useState(false);
  const widths = useRef({ row: 0, accessory: 0 });
  if (asked) return { direction: asked };
  // A phone reports the row first, a browser the accessory.
  const measure =
    (part: 'row' | 'accessory') =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      widths.current[part] = nativeEvent.layout.width;
      const { row, accessory } = widths.current;
      setTooWide(row > 0 && accessory > row / (isAccessibleFontScale ? 3 : 2));
    };
  return {
    direction: isTooWide ? 'column' : 'row',
    onRowLayout: measure('row'),
    onAccessoryLayout: measure('accessory'),
  } as const;
}
