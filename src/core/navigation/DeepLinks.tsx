import { linking } from '@ledgora/platform';
import { useEffect, useSyncExternalStore } from 'react';
import { useCurrentWorkplace } from '#core/business';
import { isHeldUp, onHoldUpChange } from '#core/submission';
import { deepLinkTo } from './deepLink';
import type { RouteRecord } from './defineRoute';
import { openDeepLink } from './dispatchManifestPath';
import { linkedPage } from './linkedPage';
import { findLinkTarget } from './linkTable';
import { navigationRef, onceNavigatorStands, onPageOpened } from './navigationRef';
import {
  capturePendingDeepLink,
  consumePendingDeepLink,
  hasPendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';

/**
 * Takes every link that belongs to the app into the slot for the next page. It knows all routes:
 * which of them exist is told only once somebody has signed in and chosen a business.
 */
export function DeepLinkCapture({ routes }: { routes: readonly RouteRecord[] }) {
  useEffect(() => {
    const capture = (url: string | null) => {
      const page = url && linkedPage(url);
      const target = page ? findLinkTarget(page, routes) : undefined;
      if (!target) return;
      // Tools for developers need nobody to be signed in.
      if (target.route.eligibility?.developmentOnly)
        onceNavigatorStands(() =>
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
 * Stands beside the tabs, and so opens a page only once it is clear what this business has. It takes
 * no form away that is being sent, nor what the person has opened since.
 */
export function DeepLinkReplay() {
  const isPending = useSyncExternalStore(subscribeToPendingDeepLink, hasPendingDeepLink);
  const isSending = useSyncExternalStore(onHoldUpChange, isHeldUp);
  const currentWorkplace = useCurrentWorkplace();
  useEffect(
    () => (isPending && isSending ? onPageOpened(() => consumePendingDeepLink()) : undefined),
    [isPending, isSending],
  );
  useEffect(() => {
    if (!isPending || isSending) return;
    const link = consumePendingDeepLink(currentWorkplace());
    if (link) openDeepLink(link, navigationRef, 'DeepLinkReplay');
  }, [isPending, isSending, currentWorkplace]);
  return null;
}
