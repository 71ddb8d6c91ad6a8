// Pages of the admin web app inside the app: one live web view for each client, which moves from
// screen to screen as its page does.

export { isToravelAdmin } from '@ledgora/identity';
export {
  MobileBridgeTransportableNativeModule,
  MobileBridgeTransportableView,
} from '@ledgora/platform/web-view';
export { getCanonicalTarget } from './addresses/canonicalTargets';
export { DEEPLINK_INTERCEPTOR_ID, INTERCEPT_FULL_RELOAD_ID } from './api/MobileBridgeExtension';
export { WebviewAuthStateManager } from './auth/AuthStateManager';
export { createSamePersonLogin } from './auth/createSamePersonLogin';
export * from './auth/useReauthFlow';
export { iife } from './client/iife';
export { openForPage } from './client/openForPage';
export { sanitizeUserInput } from './client/sanitizeUserInput';
export { PAGE_LOAD_TIMEOUT_MS } from './flows/watchPage';
export { MobileBridgeWebView, type MobileBridgeWebViewProps } from './host/MobileBridgeWebView';
export { useKeyboardHeight } from './host/useKeyboardHeight';
export { MobileBridgeManager, type WebViewCacheSetup } from './manager/MobileBridgeManager';
export * from './navigation/deeplinkHandlers';
export * from './navigation/pageScripts';
export { release, retain } from './rpc/retain';
export { getMimeTypeFromFilename, MimeType } from './services/mimeTypes';
export * from './stable-screens';
export type * from './types/client';
export * from './types/events';
export type * from './types/host';
export type * from './types/members';
export type * from './types/page';
export * from './types/webViewState';
