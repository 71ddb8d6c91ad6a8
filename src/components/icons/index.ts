export { CoveringSpinner } from './CoveringSpinner';
export { Icon, type IconProps, type IconSize, ValtrioIconLeaf } from './Icon';
export { BUTTON_SIZE, IconButton, type IconButtonProps } from './IconButton';
export { IconButtonWithLabel } from './IconButtonWithLabel';
export { LateSpinner } from './LateSpinner';
export { Spinner } from './Spinner';
export { useMaxLabelScale } from './useMaxLabelScale';
