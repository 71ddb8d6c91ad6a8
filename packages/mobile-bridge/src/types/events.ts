export const MobileBridgeErrorEvent = {
  ERROR_TRANSPORTING: 'error-transporting',
  TRANSPORT_VIEW_REACT_TAG_NOT_FOUND: 'transport-view-react-tag-not-found',
  REGISTER_MOBILE_BRIDGE_API_ERROR: 'register-mobile-bridge-api-error',
  ERROR_NAVIGATION_BACK: 'error-navigation-back',
  ERROR_SAVING: 'error-saving',
  ERROR_REGISTERING_MOBILE_BRIDGE_API: 'error-registering-mobile-bridge-api',
  ERROR_PAGE_SHOWN_UNKNOWN: 'error-page-shown-unknown',
  ERROR_PAGE_SHOWN_NOT_FOUND: 'error-page-shown-not-found',
  ERROR_PAGE_SHOWN_SERVER_ERROR: 'error-page-shown-server-error',
  NEW_WINDOW_ERROR: 'new-window-error',
  WEBVIEW_RENDER_ERROR: 'webview-render-error',
} as const;

export const MobileBridgeStandardEvent = {
  AUTH_ATTEMPT: 'auth-attempt',
  AUTH_SUCCESS: 'auth-success',
  AUTH_FAILURE: 'auth-failure',
  AUTH_RETRY: 'auth-retry',
  AUTH_LEGACY_ATTEMPT: 'auth-legacy-attempt',
  AUTH_LEGACY_SUCCESS: 'auth-legacy-success',
  AUTH_LEGACY_FAILURE: 'auth-legacy-failure',
  AUTH_LEGACY_RETRY: 'auth-legacy-retry',
  FULL_PAGE_LOAD_SUCCESS: 'full-page-load-success',
  FULL_PAGE_LOAD_ATTEMPT: 'full-page-load-attempt',
  DOWNLOAD_ATTEMPT: 'download-attempt',
  DOWNLOAD_SUCCESS: 'download-success',
  DOWNLOAD_FAILURE: 'download-failure',
  DOWNLOAD_AUTHENTICATION_FAILED: 'download-authentication-failed',
  WEBVIEW_RELOADED: 'webview-reloaded',
  NAVIGATION_COMPLETE: 'navigation-complete',
  NAVIGATION_REPLACED: 'navigation-replaced',
  PAGE_INTERACTIVE: 'page-interactive',
  PAGE_PUSHED: 'page-pushed',
  PAGE_POPPED_FROM_NATIVE: 'page-popped-from-native',
  PAGE_POPPED_FROM_WEB: 'page-popped-from-web',
  PRESENT_MODAL: 'present-modal',
  // Spelled so wherever these two are used.
  DIMISS_FROM_WEB: 'dismiss-from-web',
  DIMISS_FROM_NATIVE: 'dismiss-from-native',
  PAGED_MODAL_PUSHED: 'paged-modal-pushed',
  PAGED_MODAL_POPPED: 'paged-modal-popped',
  DEEPLINK_HANDLED: 'deeplink-handled',
  EXTERNAL_LINK_HANDLED: 'external-link-handled',
  NAV_BRIDGE_LOAD_ATTEMPT: 'nav-bridge-load-attempt',
  NAV_BRIDGE_LOAD_INVALID: 'nav-bridge-load-invalid',
  NAV_BRIDGE_LOAD_SUCCESS: 'nav-bridge-load-success',
  NAV_BRIDGE_LOAD_FAILED: 'nav-bridge-load-failed',
  CACHE_HIT: 'cache-hit',
  CACHE_MISS: 'cache-miss',
  CACHE_MEMORY_WARNING: 'cache-memory-warning',
  PREFETCH_SUCCESS: 'prefetch-success',
  PREFETCH_FAILURE: 'prefetch-failure',
} as const;

type ValueOf<T> = T[keyof T];
export type MobileBridgeEventType =
  ValueOf<typeof MobileBridgeErrorEvent> | ValueOf<typeof MobileBridgeStandardEvent>;

export interface MobileBridgeEvent {
  type: MobileBridgeEventType;
  /** The measured value, such as milliseconds; 1 by default. */
  distribution?: number;
  payload?: {
    url?: string;
    pathname?: string;
    /** The previous page. */
    originUrl?: string;
    errorOrigin?: string;
    metadata?: Record<string, string>;
    /** The kinds of page of `url` (or `pathname`) and `originUrl`. `AnalyticsExtension` adds them. */
    canonical_target?: string;
    canonical_origin?: string;
  };
}

export type MobileBridgeEventListener = (event: MobileBridgeEvent) => void;
