import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { type HostInstance, Switch as PlatformSwitch } from 'react-native';

export interface SwitchProps {
  checked: boolean;
  action?: (checked: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  /** The row around it is the switch for screen readers and the keyboard; this one is for fingers. */
  isReadByRow?: boolean;
  testID?: string;
}

/** The platform's own switch, in any colours. */
export function BaseSwitch({
  checked,
  action,
  thumbColor,
  trackColor,
  isReadByRow = false,
  ...props
}: SwitchProps & { thumbColor: ColorKey; trackColor: ColorKey }) {
  const { colors } = useTheme();
  const thumb = colors[thumbColor];
  const track = colors[trackColor];
  return (
    <PlatformSwitch
      {...props}
      {...(isReadByRow && hiddenFromScreenReaders)}
      value={checked}
      onValueChange={action}
      thumbColor={thumb}
      trackColor={{ true: track, false: track }}
      ios_backgroundColor={track}
      // The browser asks for the colour of a switch that is on by another name.
      {...{ activeThumbColor: thumb }}
    />
  );
}

const hiddenFromScreenReaders = {
  'aria-hidden': true,
  importantForAccessibility: 'no',
  // In a browser its input would take the focus, and the row each press once more: the row alone has both.
  ...(process.env.EXPO_OS === 'web'
    ? { ref: (input: HostInstance | null) => void Object.assign(input ?? {}, { inert: true }) }
    : { focusable: false }),
} as const;

const looks = {
  on: { thumbColor: 'icon-active', trackColor: 'bg-fill-secondary-active' },
  off: { thumbColor: 'icon-secondary', trackColor: 'bg-fill-secondary' },
  disabled: { thumbColor: 'icon-disabled', trackColor: 'bg-fill-disabled' },
} as const;

export const Switch = (props: SwitchProps) => (
  <BaseSwitch {...props} {...looks[props.disabled ? 'disabled' : props.checked ? 'on' : 'off']} />
);
