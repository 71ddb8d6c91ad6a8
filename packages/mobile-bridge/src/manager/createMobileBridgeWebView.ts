import { mayTalk } from '../addresses/adminUrls';
import { createWebViewClient } from '../client/createWebViewClient';
import { FlowManagerExtension } from '../flows/FlowManagerExtension';
import { AdminWebviewExtension } from '../navigation/AdminWebviewExtension';
import { NavigationExtension } from '../navigation/NavigationExtension';
import { AdminStateExtension } from '../state/AdminStateExtension';
import { AnalyticsExtension } from '../state/AnalyticsExtension';
import type { BaseWebViewClient, Extendable } from '../types/client';
import type {
  AdminStateMembers,
  AdminWebviewMembers,
  AnalyticsMembers,
  FlowManagerMembers,
  MobileBridgeClient,
  NavigationMembers,
} from '../types/members';

type Built = BaseWebViewClient &
  AnalyticsMembers &
  AdminStateMembers &
  AdminWebviewMembers &
  NavigationMembers &
  FlowManagerMembers;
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
    .extend(new AdminStateExtension())
    .extend(new AdminWebviewExtension())
    .extend(new NavigationExtension())
    .extend(new FlowManagerExtension());
  return client;
}
