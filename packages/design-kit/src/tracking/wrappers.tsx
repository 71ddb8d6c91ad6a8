import type { ComponentType as Component } from 'react';
import {
  type TrackingContext,
  type TrackingProps,
  toTrackingContext,
  useTracking,
} from './useTracking';
import { ComponentType, InteractionType } from './vocabulary';

interface WrapperOptions {
  componentType?: ComponentType;
  interactionType?: InteractionType;
}

const nameOf = (wrapped: Component<never>) => wrapped.displayName || wrapped.name || 'Component';

/** The element's own context, over what its properties say. It is reported only with a name. */
export function useReport(props: object, options: WrapperOptions & { debounceMs?: number }) {
  const { componentType = ComponentType.Button, interactionType = InteractionType.Press } = options;
  const { trackOnPress } = useTracking({ onPress: { componentType, interactionType } }, options);
  const { trackingContext, disableTracking } = props as TrackingProps;
  const context: TrackingContext = { ...toTrackingContext(props), ...trackingContext };
  return {
    context,
    report: context.trackingName && !disableTracking ? trackOnPress : undefined,
  };
}

/** Reports the presses of action objects, such as `{label, onPress}`, that a component is given. */
export function createActionTrackingWrapper<Props extends object>(
  Wrapped: Component<Props>,
  descriptors: readonly { propName: keyof Props; suffix?: string }[],
  options: WrapperOptions = {},
) {
  function ActionTracking(props: Props & TrackingProps) {
    const { context, report } = useReport(props, options);
    const watched = { ...props };
    for (const { propName, suffix = '' } of descriptors) {
      const action = props[propName] as { onPress?: (event: unknown) => unknown } | undefined;
      if (typeof action?.onPress !== 'function') continue;
      watched[propName] = {
        ...action,
        onPress(event: unknown) {
          const result = action.onPress?.(event);
          const { trackingName } = context;
          report?.({
            ...context,
            trackingName: suffix ? `${trackingName}:${suffix}` : trackingName,
          });
          return result;
        },
      } as never;
    }
    return <Wrapped {...watched} />;
  }
  ActionTracking.displayName = `ActionTracking${nameOf(Wrapped as never)}`;
  return ActionTracking;
}

interface ValueDescriptor<Props> {
  propName: keyof Props;
  /** Personal: the value travels apart from everything that is analysed. */
  isPii?: boolean;
  valueExtractor?: (value: never) => string;
}

/** Reports the values that a component hands to its callbacks. */
export function createValueTrackingWrapper<Props extends object>(
  Wrapped: Component<Props>,
  descriptors: readonly ValueDescriptor<Props>[],
  options: WrapperOptions & { debounceMs?: number } = {},
) {
  function ValueTracking(props: Props & TrackingProps) {
    const { context, report } = useReport(props, options);
    const watched = { ...props };
    for (const { propName, isPii, valueExtractor } of descriptors) {
      const callback = props[propName];
      if (typeof callback !== 'function') continue;
      watched[propName] = ((value: never, ...more: never[]) => {
        const result = callback(value, ...more);
        const componentValue = valueExtractor ? valueExtractor(value) : String(value);
        if (isPii)
          report?.(
            { ...context, componentValue: undefined },
            { eventDetailsSensitive: JSON.stringify({ componentValue }) },
          );
        else report?.({ ...context, componentValue });
        return result;
      }) as never;
    }
    return <Wrapped {...watched} />;
  }
  ValueTracking.displayName = `ValueTracking${nameOf(Wrapped as never)}`;
  return ValueTracking;
}
