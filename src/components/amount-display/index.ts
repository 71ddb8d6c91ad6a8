export { AmountDisplay, type AmountDisplayProps } from './AmountDisplay';
