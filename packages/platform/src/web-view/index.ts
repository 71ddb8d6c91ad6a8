// Web pages inside the app.
export {
  destroyAllWebViews,
  type LiveWebView,
  MobileBridgeTransportableNativeModule,
  openWebView,
  VendrixWebViewNativeModule,
} from './placement';
export {
  type DownloadRequest,
  type PageMessage,
  type WebSource,
  WebView,
  type WebViewCommands,
  type WebViewProps,
} from './WebView';
export { MobileBridgeTransportableView, WebViewsProvider } from './WebViewsProvider';
