export { Checkbox, type CheckboxProps, nextChecked } from './Checkbox';
export { CheckboxIcon, type CheckboxIconProps } from './CheckboxIcon';
export { RadioButton, type RadioButtonProps } from './RadioButton';
export { RadioButtonIcon, type RadioButtonIconProps } from './RadioButtonIcon';
export { BaseSwitch, Switch, type SwitchProps } from './Switch';
