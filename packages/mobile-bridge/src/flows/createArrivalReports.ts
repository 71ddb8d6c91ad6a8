import { createAdminUrl } from '../addresses/adminUrls';
import type { StackScreen } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import type { AdminStateMembers, AnalyticsMembers } from '../types/members';
import type { PageLocation } from '../types/page';

/** Reports how long each page took from the user's press until it could be used. */
export function createArrivalReports({ analytics, state }: AnalyticsMembers & AdminStateMembers) {
  let origin: string | undefined;
  let start: number | undefined;
  let last: string | undefined;
  const urlOf = (path: string) => createAdminUrl(path, state.shopDomain.peek())?.href;

  return {
    /** The user leaves this page for another one. */
    begin(pathname?: string) {
      origin = pathname;
      start = Date.now();
    },
    arrive({ pathname, search, hash }: PageLocation, { tag }: StackScreen) {
      const key = `${pathname}-${tag}`;
      if (start === undefined || key === last) return;
      last = key;
      analytics.peek()?.trackEvent({
        type: MobileBridgeStandardEvent.PAGE_INTERACTIVE,
        distribution: Date.now() - start,
        payload: {
          url: urlOf(pathname + search + hash),
          originUrl: origin === undefined || origin === pathname ? undefined : urlOf(origin),
          pathname,
        },
      });
    },
    forget() {
      last = undefined;
    },
  };
}
