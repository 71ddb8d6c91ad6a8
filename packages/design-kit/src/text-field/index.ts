export { AnimationTokens } from './AnimationTokens';
export { Counter } from './Counter';
export { CurrencyField, type CurrencyFieldProps } from './CurrencyField';
export { Label, type LabelProps } from './Label';
export { TextField, type TextFieldProps } from './TextField';
export { type FieldIcon, TextFieldIcon } from './TextFieldIcon';
export { TextInput, type TextInputProps } from './TextInput';
export { useSafeNavigation } from './useSafeNavigation';
