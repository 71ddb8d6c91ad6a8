export { AmountInputDisplay, type AmountInputDisplayProps } from './AmountInputDisplay';
export { getNumericKeypadKeySize, NumericKeypad, type NumericKeypadProps } from './NumericKeypad';
