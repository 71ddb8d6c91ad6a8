/*
 * Turns a button's emphasis, type, width and destructive flag into the look of each state.
 * `chooseStyle` picks a set in which `pressed` and `disabled` hold only differences, and
 * `useButtonStyle` merges these over `normal` when an input changes. The function it returns then
 * only selects one of three finished looks, so it is cheap to call on each press. Colours, apart
 * from the shadow's, are token keys that the drawing component still has to resolve through the
 * theme.
 */
import type { ColorKey, RadiusKey, SpacingKey, TextVariantKey } from '@ledgora/design-tokens';
import { useCallback, useMemo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { IconSize } from '../icons';

/** The look of a button in one state. */
export interface ButtonStateStyle {
  backgroundColor?: ColorKey;
  borderRadius?: RadiusKey;
  borderColor?: ColorKey;
  opacity?: number;
  shadow?: { color: string; opacity?: number };
  innerBoxStyling?: {
    padding?: SpacingKey;
    paddingHorizontal?: SpacingKey;
    paddingVertical?: SpacingKey;
    alignItems?: ViewStyle['alignItems'];
    justifyContent?: ViewStyle['justifyContent'];
    alignSelf?: ViewStyle['alignSelf'];
    flexShrink?: number;
    style?: ViewStyle;
  };
  textStyling?: {
    variant?: TextVariantKey;
    color?: ColorKey;
    textAlign?: TextStyle['textAlign'];
    numberOfLines?: number;
    style?: StyleProp<TextStyle>;
  };
  iconStyling?: { marginRight?: SpacingKey; size?: IconSize; color?: ColorKey; opacity?: number };
}

/** `pressed` and `disabled` hold only what differs from `normal`. */
export interface ButtonStyle {
  normal: ButtonStateStyle;
  pressed?: ButtonStateStyle;
  disabled?: ButtonStateStyle;
}

export interface ButtonLook {
  emphasis?: 'high' | 'medium' | 'low';
  fullWidth?: boolean;
  /**
   * Read only with low emphasis, where "pill" gives the pill and anything else the plain look.
   */
  type?: string;
  destructive?: boolean;
  /**
   * Used only when `emphasis` is absent.
   */
  style?: ButtonStyle;
}

/**
 * Null needs its own check because its `typeof` is "object". Arrays don't count as records, so
 * `merge` replaces a list of styles as a whole.
 */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Lays `over` on `base` and goes into nested records, so a state can change one text property and
 * keep the rest. Neither argument is changed, but nested objects that `over` doesn't touch are
 * shared with `base`, so treat the result as read-only. Without `over` the result is a shallow
 * copy of `base`.
 */
function merge<Value extends object>(base: Value, over: Partial<Value> = {}): Value {
  const merged = { ...base } as Record<string, unknown>;
  for (const [key, value] of Object.entries(over)) {
    // With { textAlign: 'center', color: 'text' } below and { color: 'text-disabled' } above, the
    // alignment stays and the colour changes. A key that is present but undefined in `over` still
    // overwrites the value below.
    const below = merged[key];
    merged[key] = isRecord(below) && isRecord(value) ? merge(below, value) : value;
  }
  return merged as Value;
}

/**
 * The shape shared by high and medium emphasis. `alignSelf` is added only for a button that isn't
 * full width, which keeps it from stretching across its parent; spreading false adds nothing.
 */
const solid = (fullWidth: boolean): ButtonStateStyle => ({
  borderRadius: 'large',
  innerBoxStyling: {
    padding: '300',
    alignItems: 'center',
    justifyContent: 'center',
    ...(!fullWidth && { alignSelf: 'flex-start' }),
  },
  textStyling: { textAlign: 'center', variant: 'body-sm/semibold' },
  iconStyling: { marginRight: '200', size: 'medium' },
});

const highEmphasisButtonStyle = (destructive: boolean, fullWidth: boolean): ButtonStyle => ({
  normal: merge(solid(fullWidth), {
    backgroundColor: destructive ? 'bg-fill-critical' : 'bg-fill-brand',
    textStyling: { color: destructive ? 'text-critical-on-bg-fill' : 'text-brand-on-bg-fill' },
  }),
  pressed: { backgroundColor: destructive ? 'bg-fill-critical-active' : 'bg-fill-brand-active' },
  disabled: { backgroundColor: 'bg-surface-secondary', textStyling: { color: 'text-disabled' } },
});

/**
 * Pressed and disabled give the border the same colour as the background, so the outline
 * disappears into the fill.
 */
const mediumEmphasisButtonStyle = (destructive: boolean, fullWidth: boolean): ButtonStyle => ({
  normal: merge(solid(fullWidth), {
    backgroundColor: 'bg-fill',
    borderColor: 'border',
    textStyling: { color: destructive ? 'text-critical-secondary' : 'text' },
    ...(destructive && { iconStyling: { color: 'text-critical-secondary' } }),
  }),
  pressed: { backgroundColor: 'bg-fill-active', borderColor: 'bg-fill-active' },
  disabled: {
    backgroundColor: 'bg-fill-disabled',
    borderColor: 'bg-fill-disabled',
    textStyling: { color: 'text-disabled' },
  },
});

/**
 * A press fades the text and icon but leaves the background at full strength, unlike the plain
 * button, which fades as a whole.
 */
const pillButtonStyle = (destructive: boolean): ButtonStyle => ({
  normal: {
    backgroundColor: 'bg-fill-secondary',
    borderRadius: 'full',
    innerBoxStyling: { paddingHorizontal: '300', paddingVertical: '100' },
    textStyling: {
      textAlign: 'center',
      variant: 'body-sm',
      color: destructive ? 'text-critical' : 'text-highlight',
    },
  },
  pressed: { textStyling: { style: { opacity: 0.4 } }, iconStyling: { opacity: 0.4 } },
  disabled: { backgroundColor: 'bg-fill-disabled', textStyling: { color: 'text-disabled' } },
});

const plainButtonStyle = (destructive: boolean): ButtonStyle => ({
  normal: {
    innerBoxStyling: { flexShrink: 1, justifyContent: 'flex-start' },
    textStyling: { variant: 'body-sm', color: destructive ? 'text-critical' : 'text-highlight' },
  },
  pressed: { opacity: 0.4 },
  disabled: { textStyling: { color: 'text-disabled' } },
});

/**
 * Any `emphasis` wins over a `style` of the caller's. With neither, the empty `normal` still gives
 * the merges a base.
 */
function chooseStyle({ emphasis, fullWidth = true, type, destructive = false, style }: ButtonLook) {
  if (emphasis === 'high') return highEmphasisButtonStyle(destructive, fullWidth);
  if (emphasis === 'medium') return mediumEmphasisButtonStyle(destructive, fullWidth);
  if (emphasis === 'low')
    return type === 'pill' ? pillButtonStyle(destructive) : plainButtonStyle(destructive);
  return style ?? { normal: {} };
}

/** Returns a function that gives the button's look when it is pressed, disabled or neither. */
export function useButtonStyle({ emphasis, fullWidth, type, destructive, style }: ButtonLook) {
  // `style` is compared by identity: a caller that builds the object inline gets new looks on each
  // render.
  const looks = useMemo(() => {
    const chosen = chooseStyle({ emphasis, fullWidth, type, destructive, style });
    return {
      normal: chosen.normal,
      pressed: merge(chosen.normal, chosen.pressed),
      disabled: merge(chosen.normal, chosen.disabled),
    };
  }, [emphasis, fullWidth, type, destructive, style]);
  return useCallback(
    (pressed: boolean, disabled: boolean): ButtonStateStyle => {
      // Checked first, so a disabled button keeps its disabled look even while it is pressed.
      if (disabled) return looks.disabled;
      return pressed ? looks.pressed : looks.normal;
    },
    [looks],
  );
}
