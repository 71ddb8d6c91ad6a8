import { useWebViewCacheSetup } from './useWebViewCacheSetup';

/** Draws nothing; it stands by itself so that its code needn't load with the app. */
export function WebViewCacheSetup() {
  useWebViewCacheSetup();
  return null;
}
