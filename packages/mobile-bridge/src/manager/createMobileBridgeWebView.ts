import { mayTalk } from '../addresses/adminUrls';
import { createWebViewClient } from '../client/createWebViewClient';
import { AdminStateExtension } from '../state/AdminStateExtension';
import { AnalyticsExtension } from '../state/AnalyticsExtension';
import type { BaseWebViewClient, Extendable } from '../types/client';
import type { AdminStateMembers, AnalyticsMembers, MobileBridgeClient } from '../types/members';

type Built = BaseWebViewClient & AnalyticsMembers & AdminStateMembers;
/** Has everything that the extensions below add; the rest is missing until they are here. */
export type CurrentClient = Extendable<Built> &
  Partial<Omit<MobileBridgeClient, keyof Built | 'extend'>>;

/** The extensions' order counts: each uses what those before it have added. */
export function createMobileBridgeWebView(
  userAgent: () => string,
  isWebViewInspectable: () => boolean,
): CurrentClient {
  const client: CurrentClient = createWebViewClient({
    applicationUserAgent: userAgent(),
    isWebViewInspectable,
    mayTalk: (url) => mayTalk(url, client.state.shopDomain.peek()),
  })
    .extend(new AnalyticsExtension())
    .extend(new AdminStateExtension());
  return client;
}
