export { HorizontalSwap, type HorizontalSwapProps } from './HorizontalSwap';
