import { Touchable, type TouchableProps } from '../touchable';
import { CheckboxIcon, type CheckboxIconProps } from './CheckboxIcon';

/** The state after a press. An indeterminate checkbox becomes checked. */
export const nextChecked = (checked: CheckboxIconProps['checked']) =>
  checked === 'indeterminate' || !checked;

export interface CheckboxProps
  extends CheckboxIconProps,
    Pick<TouchableProps, 'accessibilityLabel' | 'hitSlop' | 'testID' | 'throttlingDisabled'> {
  onChange?: (checked: boolean) => void;
}

export const Checkbox = ({ checked, disabled, onChange, ...touchable }: CheckboxProps) => (
  <Touchable
    hitSlop={12}
    {...touchable}
    disabled={disabled}
    accessibilityRole="checkbox"
    accessibilityState={{ checked: checked === 'indeterminate' ? 'mixed' : !!checked, disabled }}
    onPress={() => onChange?.(nextChecked(checked))}
  >
    <CheckboxIcon checked={checked} disabled={disabled} />
  </Touchable>
);
