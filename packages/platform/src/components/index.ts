// What needs React Native to be drawn. It stands apart so that plain logic loads none of it.

export {
  type DownloadRequest,
  type PageMessage,
  type WebSource,
  WebView,
  type WebViewCommands,
  type WebViewProps,
} from '../web-view/WebView';
export { FocusedSheetView, type FocusedSheetViewProps } from './FocusedSheetView';
export { ModalWindow, type ModalWindowProps } from './ModalWindow';
export { RefreshControl } from './RefreshControl';
export { SafeAreaProvider } from './SafeAreaProvider';
