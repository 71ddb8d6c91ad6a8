export { HorizontalSwap } from './HorizontalSwap';
