import { useWebViewCacheSetup } from './useWebViewCacheSetup';

/** Renders nothing. It is a component of its own so that its code can load later than the app. */
export function WebViewCacheSetup() {
  useWebViewCacheSetup();
  return null;
}
