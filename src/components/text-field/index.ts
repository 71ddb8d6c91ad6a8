export { TextField } from './TextField';
export { TextFieldLarge } from './TextFieldLarge';
export { type TextFieldProps, useTextFieldState } from './useTextFieldState';
