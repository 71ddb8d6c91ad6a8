export { AmountInputDisplay, type AmountInputDisplayProps } from './AmountInputDisplay';
export { KeypadForm, useIsKeypadBeside, useIsLow } from './KeypadForm';
export { getNumericKeypadKeySize, NumericKeypad, type NumericKeypadProps } from './NumericKeypad';
