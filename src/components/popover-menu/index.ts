export {
  ActionsPopoverMenu,
  type ActionsPopoverMenuProps,
  type MenuAction,
} from './ActionsPopoverMenu';
export { calculatePosition } from './calculatePosition';
export { ANIMATION_DURATION_OUT, Popover, type PopoverProps } from './Popover';
