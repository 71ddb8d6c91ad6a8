export { TransferDirectionIcon, type TransferDirectionIconProps } from './TransferDirectionIcon';
