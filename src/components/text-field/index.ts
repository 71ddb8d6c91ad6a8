export { TextField } from './TextField';
export { TextFieldLarge } from './TextFieldLarge';
export { getContainerStyle, type TextFieldProps, useTextFieldState } from './useTextFieldState';
