export { Icon, type IconProps, type IconSize, ValtrioIconLeaf } from './Icon';
export { BUTTON_SIZE, IconButton, type IconButtonProps } from './IconButton';
export { Spinner } from './Spinner';
