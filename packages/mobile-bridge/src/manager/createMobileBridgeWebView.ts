import { mayTalk } from '../addresses/adminUrls';
import { createWebViewClient } from '../client/createWebViewClient';
import { AdminStateExtension } from '../state/AdminStateExtension';
import { AnalyticsExtension } from '../state/AnalyticsExtension';
import type { BaseWebViewClient, Extendable } from '../types/client';
import type { AdminStateMembers, AnalyticsMembers, MobileBridgeClient } from '../types/members';

type Built = BaseWebViewClient & AnalyticsMembers & AdminStateMembers;
/** What the extensions add that aren't there yet is missing from a client. */
export type CurrentClient = Extendable<Built> &
  Partial<Omit<MobileBridgeClient, keyof Built | 'extend'>>;

/** A client with all extensions. Their order counts: each uses what those before it have added. */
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
