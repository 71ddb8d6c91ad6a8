export { PinDisplay, type PinDisplayProps } from './PinDisplay';
export { PinTextInput, type PinTextInputHandle, type PinTextInputProps } from './PinTextInput';
