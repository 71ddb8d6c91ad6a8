export { Action, type ActionProps } from './Action';
export { IconButton, type IconButtonProps } from './IconButton';
export { IconButtonContent, type IconButtonContentProps } from './IconButtonContent';
export {
  ButtonBadge,
  type ButtonBadgeProps,
  calculateBadgeSize,
  DotIndicator,
  type DotIndicatorProps,
} from './indicators';
export { type Menu, type MenuAction, PullDownMenu } from './PullDownMenu';
