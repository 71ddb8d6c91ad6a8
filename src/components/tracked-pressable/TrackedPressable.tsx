import {
  ariaState,
  ComponentType,
  InteractionType,
  type TrackingProps,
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

type PressHandler = ((event: GestureResponderEvent) => void) | null;

/** A press handler that reports the press before it acts on it. */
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
    onPress?.(event);
  };
}

export interface TrackedPressableProps extends Reported, PressableProps {
  ref?: Ref<HostInstance>;
  /** The page that a press opens: its code is fetched while the finger is still down. */
  opens?: keyof RouteParams;
}

/** Any pressable surface whose presses are reported. */
export function TrackedPressable({
  trackingContext,
  trackingName,
  disableTracking,
  componentType,
  interactionType,
  componentValue,
  onPress,
  accessibilityState,
  opens,
  onPressIn,
  ...pressable
}: TrackedPressableProps) {
  const onTrackedPress = useTrackedOnPress(onPress, {
    trackingContext,
    trackingName,
    disableTracking,
    componentType,
    interactionType,
    componentValue,
  });
  return (
    <Pressable
      {...pressable}
      {...ariaState(accessibilityState)}
      onPressIn={(event) => {
        if (opens) preloadScreen(opens);
        onPressIn?.(event);
      }}
      onPress={onPress ? onTrackedPress : undefined}
    />
  );
}
