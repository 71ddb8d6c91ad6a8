import type { ComponentType as Component } from 'react';
import { type TrackedEvent, type TrackingProps, track } from './useTracking';

type Callback = (...args: never[]) => unknown;

/** The same component, which also records an interaction whenever it calls one of the callbacks. */
export function withInteractionCallback<Props extends object>(
  Wrapped: Component<Props>,
  events: Partial<Record<keyof Props & string, TrackedEvent>>,
) {
  return function Tracked(props: Props & TrackingProps) {
    const callbacks = Object.entries(events).flatMap(([name, event]) => {
      const callback = props[name as keyof Props] as Callback | undefined;
      if (typeof callback !== 'function') return [];
      const tracked: Callback = (...args) => {
        track(event as TrackedEvent, props);
        return callback(...args);
      };
      return [[name, tracked]];
    });
    return <Wrapped {...props} {...Object.fromEntries(callbacks)} />;
  };
}

/** The properties with which a native view reports its own interactions. */
export function resolveNativeTrackingProps({
  trackingContext,
  trackingName,
  disableTracking,
}: TrackingProps & Partial<TrackedEvent>) {
  if (disableTracking) return { trackingName: undefined, componentValue: undefined };
  return {
    trackingName: trackingContext?.trackingName ?? trackingName,
    componentValue: trackingContext?.componentValue,
  };
}
