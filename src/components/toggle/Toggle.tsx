import {
  BaseSwitch,
  ComponentType,
  InteractionType,
  type SwitchProps,
  type TrackingProps,
  useTracking,
} from '@ledgora/design-kit';

export interface ToggleProps extends SwitchProps, TrackingProps {}

/** The app's on/off switch. It always shows `checked`, even after a press that changed nothing. */
export function Toggle({
  action,
  trackingContext,
  trackingName,
  disableTracking,
  ...toggle
}: ToggleProps) {
  const { trackPress } = useTracking({
    press: { componentType: ComponentType.Switch, interactionType: InteractionType.Press },
  });
  return (
    <BaseSwitch
      {...toggle}
      thumbColor="content-inverse-primary"
      trackColor={toggle.checked ? 'surface-highlight' : 'surface-sunken-strong'}
      action={(next) => {
        trackPress({
          disableTracking,
          trackingContext: {
            trackingName,
            componentValue: String(next),
            ...trackingContext,
          },
        });
        action?.(next);
      }}
    />
  );
}
