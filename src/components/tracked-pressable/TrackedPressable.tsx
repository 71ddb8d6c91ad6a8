import {
  ariaState,
  ComponentType,
  InteractionType,
  type TrackingProps,
  useSinglePress,
  useTracking,
} from '@ledgora/design-kit';
import type { Ref } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  Pressable,
  type PressableProps,
} from 'react-native';
import { preloadScreen, type RouteParams } from '#core/navigation';

interface Reported extends TrackingProps {
  componentType?: ComponentType;
  interactionType?: InteractionType;
  componentValue?: string;
}

type PressHandler = ((event: GestureResponderEvent) => unknown) | null;

/** Wraps a press handler, so that the press is reported first. */
export function useTrackedOnPress(
  onPress: PressHandler | undefined,
  {
    componentType = ComponentType.Button,
    interactionType = InteractionType.Press,
    componentValue,
    ...tracking
  }: Reported,
) {
  const { trackPress } = useTracking({ press: { componentType, interactionType, componentValue } });
  return (event: GestureResponderEvent) => {
    trackPress(tracking);
    return onPress?.(event);
  };
}

interface SurfaceProps extends PressableProps {
  ref?: Ref<HostInstance>;
  /** The page that a press opens: its code is loaded while the finger is still down. */
  opens?: keyof RouteParams;
}

export interface TrackedPressableProps extends Reported, Omit<SurfaceProps, 'onPress'> {
  onPress?: PressHandler;
}

/** Any pressable surface whose presses are reported. It doesn't ignore second presses. */
export function TrackedPressable({ onPress, ...props }: TrackedPressableProps) {
  const [tracking, surface] = splitTracking(props);
  const press = useTrackedOnPress(onPress, tracking);
  return <Surface {...surface} onPress={onPress ? press : undefined} />;
}

export interface SinglePressableProps extends TrackedPressableProps {
  /** Tells presses that are meant for something else. They aren't reported either. */
  ignoresPress?: (event: GestureResponderEvent) => boolean;
}

/**
 * A button or row of any look. It ignores second presses, as `Button` does, and doesn't report
 * them.
 */
export function SinglePressable({
  onPress,
  ignoresPress,
  accessibilityRole = 'button',
  ...props
}: SinglePressableProps) {
  const [tracking, surface] = splitTracking(props);
  const { press } = useSinglePress(useTrackedOnPress(onPress, tracking));
  return (
    <Surface
      {...surface}
      accessibilityRole={accessibilityRole}
      onPress={onPress ? (event) => !ignoresPress?.(event) && press(event) : undefined}
    />
  );
}

function splitTracking({
  trackingContext,
  trackingName,
  disableTracking,
  componentType,
  interactionType,
  componentValue,
  ...surface
}: TrackedPressableProps) {
  const tracking = {
    trackingContext,
    trackingName,
    disableTracking,
    componentType,
    interactionType,
    componentValue,
  };
  return [tracking, surface] as const;
}

/** A scroll that begins on a row or card takes the touch away before this has passed, and nothing looks pressed. */
export const PRESS_DELAY_MS = 50;

function Surface({ accessibilityState, opens, onPressIn, ...pressable }: SurfaceProps) {
  return (
    <Pressable
      {...ariaState(accessibilityState, pressable.accessibilityRole)}
      unstable_pressDelay={PRESS_DELAY_MS}
      {...pressable}
      accessibilityState={accessibilityState}
      onPressIn={(event) => {
        if (opens) preloadScreen(opens);
        onPressIn?.(event);
      }}
    />
  );
}
