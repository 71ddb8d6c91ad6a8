export { AmountInputDisplay } from './AmountInputDisplay';
export { KeypadForm, useIsKeypadBeside, useIsLow } from './KeypadForm';
export { getNumericKeypadKeySize, NumericKeypad } from './NumericKeypad';
