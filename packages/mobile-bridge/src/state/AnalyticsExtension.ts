import { parseUrl } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import { canonicalisePathname, getCanonicalTarget } from '../addresses/canonicalTargets';
import type { MobileBridgeEvent, MobileBridgeEventListener } from '../types/events';
import type { Analytics, AnalyticsMembers } from '../types/members';

/**
 * Removes the query and the hash, which may contain searches or tokens. Of other URLs, such as `mailto:` and
 * `data:`, only the scheme is reported.
 */
function reported(url: string): string {
  const page = parseUrl(url);
  if (!page) return '';
  return page.host ? `${page.protocol}//${page.host}${page.pathname}` : page.protocol;
}

const complete = ({ type, distribution = 1, payload = {} }: MobileBridgeEvent) => {
  const { url, originUrl } = payload;
  const pathname = payload.pathname?.replace(/[?#].*/s, '');
  const target = url ? getCanonicalTarget(url) : pathname && canonicalisePathname(pathname);
  return {
    type,
    distribution,
    payload: {
      ...payload,
      ...(url && { url: reported(url) }),
      ...(pathname && { pathname }),
      ...(originUrl && { originUrl: reported(originUrl) }),
      ...(target && { canonical_target: target }),
      ...(originUrl && { canonical_origin: getCanonicalTarget(originUrl) }),
    },
  };
};

export class AnalyticsExtension {
  extend(): AnalyticsMembers & { dispose(): void } {
    let listeners: MobileBridgeEventListener[] = [];
    const removeEventListener = (listener: MobileBridgeEventListener) => {
      listeners = listeners.filter((one) => one !== listener);
    };
    const analytics = signal<Analytics | undefined>({
      trackEvent: (event) => listeners.at(-1)?.(complete(event)),
      addEventListener(listener) {
        listeners.push(listener);
        return () => removeEventListener(listener);
      },
      removeEventListener,
    });
    return {
      analytics,
      dispose() {
        listeners = [];
        analytics.value = undefined;
      },
    };
  }
}
