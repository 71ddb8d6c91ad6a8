export { FittingText } from './FittingText';
export { widthOf } from './widthOf';
