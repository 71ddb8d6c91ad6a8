// Separate from the other exports, so that code without components doesn't load React Native's.

export { reactTagOf } from '../react-tag/reactTag';
export { AnimatedList, type AnimatedListProps } from './AnimatedList';
export { type Camera, CameraView } from './CameraView';
export { FocusedSheetView, type FocusedSheetViewProps } from './FocusedSheetView';
export { GestureArea } from './GestureArea';
export { KeyboardProvider } from './KeyboardProvider';
export { ModalWindow, type ModalWindowProps } from './ModalWindow';
export {
  type NativeMenuHandle,
  NativeMenuPicker,
  type NativeMenuPickerProps,
} from './NativeMenuPicker';
export { PdfView } from './PdfView';
export { RefreshControl } from './RefreshControl';
export { SafeAreaProvider } from './SafeAreaProvider';
