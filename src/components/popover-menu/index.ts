export {
  ActionsPopoverMenu,
  type MenuAction,
} from './ActionsPopoverMenu';
export { Popover, type PopoverProps } from './Popover';
