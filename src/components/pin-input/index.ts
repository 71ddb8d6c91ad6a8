export { PinDisplay, type PinDisplayProps } from './PinDisplay';
export { PinTextInput, type PinTextInputHandle } from './PinTextInput';
