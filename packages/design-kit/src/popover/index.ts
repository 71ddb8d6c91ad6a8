export {
  ANIMATION_DURATION_OUT,
  AnchoredPanel,
  type AnchoredPanelProps,
} from './AnchoredPanel';
export { DropdownButton, type DropdownButtonProps, type DropdownItem } from './DropdownButton';
export { Popover, type PopoverProps } from './Popover';
