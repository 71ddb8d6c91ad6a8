export {
  ActionsPopoverMenu,
  type ActionsPopoverMenuProps,
  type MenuAction,
} from './ActionsPopoverMenu';
export { Popover, type PopoverProps } from './Popover';
