import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { acceptsPress, monotonicClock, notePress, pressedAt } from '@ledgora/platform';
import { type ReactNode, type Ref, useLayoutEffect, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { ariaState } from './ariaState';
import { useDeviceLongPressTimeout } from './useDeviceLongPressTimeout';

const PRESS_WINDOW_MS = 750;

interface Pressed {
  pressed: boolean;
}
type ByState<Value> = Value | ((state: Pressed) => Value);

export interface TouchableProps
  extends Omit<PressableProps, 'children' | 'style' | 'onPress' | 'delayLongPress'> {
  ref?: Ref<HostInstance>;
  onPress?: ((event: GestureResponderEvent) => void) | null;
  children?: ByState<ReactNode>;
  style?: ByState<StyleProp<ViewStyle>>;
  backgroundColor?: ByState<ColorKey | undefined>;
  /** Shows that it is being pressed. */
  highlight?: boolean;
  /** Turns off the protection from double taps. */
  throttlingDisabled?: boolean;
  pressDelayMs?: number;
  testOnlyPressed?: boolean;
}

const valueFor = <Value,>(value: ByState<Value>, state: Pressed): Value =>
  typeof value === 'function' ? (value as (state: Pressed) => Value)(state) : value;

interface PressGateProps {
  onPress?: ((event: GestureResponderEvent) => unknown) | null;
  throttlingDisabled?: boolean;
}

/**
 * Lets one press through in any 750 ms, so that a double tap doesn't act twice, and ignores presses
 * that were meant for what was there a moment before.
 */
export function usePressGate({ onPress, throttlingDisabled }: PressGateProps) {
  const latest = useRef({ onPress, throttlingDisabled });
  useLayoutEffect(() => {
    latest.current = { onPress, throttlingDisabled };
  }, [onPress, throttlingDisabled]);

  const [press] = useState(() => {
    /** When the app received the last press: only then could the user see its effect. */
    let lastReceived = Number.NEGATIVE_INFINITY;
    return (event: GestureResponderEvent) => {
      if (!latest.current.throttlingDisabled) {
        if (!acceptsPress(event)) return undefined;
        notePress(event);
        if (pressedAt(event) - lastReceived < PRESS_WINDOW_MS) return undefined;
        lastReceived = monotonicClock.now();
      }
      return latest.current.onPress?.(event);
    };
  });
  return press;
}

/** The base of everything that the user can press. */
export function Touchable(props: TouchableProps) {
  const {
    onPress: _onPress,
    throttlingDisabled: _throttlingDisabled,
    children,
    style,
    backgroundColor,
    highlight = false,
    pressDelayMs,
    testOnlyPressed,
    accessibilityRole = 'button',
    ...rest
  } = props;
  const { colors, borderRadii } = useTheme();
  const press = usePressGate(props);
  const longPressDelay = useDeviceLongPressTimeout();
  const forced = testOnlyPressed ? { pressed: true } : undefined;

  return (
    <Pressable
      {...ariaState(rest.accessibilityState, accessibilityRole)}
      {...rest}
      accessibilityRole={accessibilityRole}
      onPress={press}
      delayLongPress={longPressDelay}
      unstable_pressDelay={pressDelayMs}
      style={(state) => {
        const current = forced ?? state;
        const key = valueFor(backgroundColor, current);
        return [
          highlight &&
            current.pressed && {
              backgroundColor: colors['bg-surface-active'],
              borderRadius: borderRadii.basicButtonAndroid,
              overflow: 'hidden',
            },
          valueFor(style, current),
          key && { backgroundColor: colors[key] },
        ];
      }}
    >
      {typeof children === 'function' ? (state) => children(forced ?? state) : children}
    </Pressable>
  );
}
