export { FittingText } from './FittingText';
