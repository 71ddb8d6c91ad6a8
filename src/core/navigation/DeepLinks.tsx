import { linking } from '@ledgora/platform';
import { useEffect, useSyncExternalStore } from 'react';
import { useCurrentWorkplace } from '#core/business';
import { isNavigationBlocked, onNavigationBlockChange } from '#core/submission';
import { deepLinkTo } from './deepLink';
import type { RouteRecord } from './defineRoute';
import { openDeepLink } from './dispatchManifestPath';
import { linkedPage } from './linkedPage';
import { findLinkTarget } from './linkTable';
import { navigationRef, onPageOpened, whenNavigatorReady } from './navigationRef';
import {
  capturePendingDeepLink,
  consumePendingDeepLink,
  hasPendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';

/**
 * Stores every link to the app as the pending deep link. It gets all routes, since it isn't known which of them
 * are available until the user has signed in and chosen a business.
 */
export function DeepLinkCapture({ routes }: { routes: readonly RouteRecord[] }) {
  useEffect(() => {
    const capture = (url: string | null) => {
      const page = url && linkedPage(url);
      const target = page ? findLinkTarget(page, routes) : undefined;
      if (!target) return;
      // Developer tools need no login.
      if (target.route.eligibility?.developmentOnly)
        whenNavigatorReady(() =>
          openDeepLink(deepLinkTo(target), navigationRef, 'DeepLinkCapture'),
        );
      else capturePendingDeepLink(deepLinkTo(target));
    };
    linking.getInitialURL().then(capture, () => {});
    const subscription = linking.addEventListener('url', ({ url }) => capture(url));
    return () => subscription.remove();
  }, [routes]);
  return null;
}

/**
 * Opens the pending deep link. It is mounted beside the tabs, when the business's routes are known. It waits while
 * navigation is blocked, and drops the link if the user opens another screen meanwhile.
 */
export function DeepLinkReplay() {
  const isPending = useSyncExternalStore(subscribeToPendingDeepLink, hasPendingDeepLink);
  const isBlocked = useSyncExternalStore(onNavigationBlockChange, isNavigationBlocked);
  const currentWorkplace = useCurrentWorkplace();
  useEffect(
    () => (isPending && isBlocked ? onPageOpened(() => consumePendingDeepLink()) : undefined),
    [isPending, isBlocked],
  );
  useEffect(() => {
    if (!isPending || isBlocked) return;
    const link = consumePendingDeepLink(currentWorkplace());
    if (link) openDeepLink(link, navigationRef, 'DeepLinkReplay');
  }, [isPending, isBlocked, currentWorkplace]);
  return null;
}
