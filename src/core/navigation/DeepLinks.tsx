import { linking } from '@ledgora/platform';
import { useEffect, useSyncExternalStore } from 'react';
import { dispatchManifestPath } from './dispatchManifestPath';
import { linkedPage } from './linkedPage';
import { findLinkTarget } from './linkTable';
import { navigationRef } from './navigationRef';
import {
  capturePendingDeepLink,
  consumePendingDeepLink,
  hasPendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';
import { routeRegistry } from './routeRegistry';

/** Takes every link that belongs to the app into the slot for the next page. */
export function DeepLinkCapture() {
  useEffect(() => {
    const capture = (url: string | null) => {
      const page = url && linkedPage(url);
      if (!page) return;
      // Tools for developers need nobody to be signed in.
      const target = findLinkTarget(page, routeRegistry.get());
      if (target?.route.eligibility?.developmentOnly)
        dispatchManifestPath(page, navigationRef, 'DeepLinkCapture');
      else capturePendingDeepLink(page);
    };
    linking.getInitialURL().then(capture, () => {});
    const subscription = linking.addEventListener('url', ({ url }) => capture(url));
    return () => subscription.remove();
  }, []);
  return null;
}

/** Stands beside the tabs, and so follows a link only once there is a place to return to. */
export function DeepLinkReplay() {
  const waits = useSyncExternalStore(subscribeToPendingDeepLink, hasPendingDeepLink);
  useEffect(() => {
    const page = waits && consumePendingDeepLink();
    if (page) dispatchManifestPath(page, navigationRef, 'DeepLinkReplay');
  }, [waits]);
  return null;
}
