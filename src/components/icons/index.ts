export { CoveringSpinner, LateSpinner } from './CoveringSpinner';
export { Icon, type IconProps, type IconSize, ValtrioIconLeaf } from './Icon';
export { BUTTON_SIZE, IconButton, type IconButtonProps } from './IconButton';
export { IconButtonWithLabel, type IconButtonWithLabelProps } from './IconButtonWithLabel';
export { Spinner } from './Spinner';
export { useMaxLabelScale } from './useMaxLabelScale';
