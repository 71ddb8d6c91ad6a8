import { useTheme } from '@ledgora/design-tokens';
import { Switch as PlatformSwitch } from 'react-native';

export interface SwitchProps {
  checked: boolean;
  action?: (checked: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

/** The platform's own switch in the kit's colours. */
export function Switch({ checked, action, ...props }: SwitchProps) {
  const { colors } = useTheme();
  const thumb =
    colors[props.disabled ? 'icon-disabled' : checked ? 'icon-active' : 'icon-secondary'];
  const on = checked ? 'bg-fill-secondary-active' : 'bg-fill-secondary';
  const track = colors[props.disabled ? 'bg-fill-disabled' : on];
  return (
    <PlatformSwitch
      {...props}
      value={checked}
      onValueChange={action}
      thumbColor={thumb}
      trackColor={{ true: track, false: track }}
      // The browser asks for the colour of a switch that is on by another name.
      {...{ activeThumbColor: thumb }}
    />
  );
}
