import {
  ComponentType,
  InteractionType,
  type TrackingProps,
  useTracking,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Switch } from 'react-native';

export interface ToggleProps extends TrackingProps {
  checked: boolean;
  action?: (checked: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

/** The app's on/off switch. It shows `checked`, whatever the finger did. */
export function Toggle({
  checked,
  action,
  disabled = false,
  accessibilityLabel,
  testID,
  trackingContext,
  trackingName,
  disableTracking,
}: ToggleProps) {
  const { colors } = useValtrioTheme();
  const { trackPress } = useTracking({
    press: { componentType: ComponentType.Switch, interactionType: InteractionType.Press },
  });
  return (
    <Switch
      testID={testID}
      role="switch"
      accessibilityLabel={accessibilityLabel}
      value={checked}
      disabled={disabled}
      trackColor={{ false: colors['surface-sunken-strong'], true: colors['surface-highlight'] }}
      thumbColor={colors['content-inverse-primary']}
      ios_backgroundColor={colors['surface-sunken-strong']}
      // The browser's form has a colour of its own for the thumb that is on.
      {...{ activeThumbColor: colors['content-inverse-primary'] }}
      onValueChange={(next) => {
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
