export { AmountInputDisplay, type AmountInputDisplayProps } from './AmountInputDisplay';
export { KeypadForm } from './KeypadForm';
export { getNumericKeypadKeySize, NumericKeypad, type NumericKeypadProps } from './NumericKeypad';
