export {
  FocusedSheet,
  type FocusedSheetProps,
  FocusedSheetProvider,
  NativelyLaunchedFocusedSheet,
} from './FocusedSheet';
export { FocusedSheetContentContainer } from './FocusedSheetContentContainer';
export {
  FocusedSheetSafeAreaOffsetCorrectionContext,
  useFocusedSheetList,
} from './focusedSheetList';
export { NativeContentSizeProxy, type NativeContentSizeProxyProps } from './NativeContentSizeProxy';
