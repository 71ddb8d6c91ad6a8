import { isTrusted } from '../addresses/adminUrls';
import { type GetOverrideApi, MobileBridgeExtension } from '../api/MobileBridgeExtension';
import { AuthExtension } from '../auth/AuthExtension';
import { LegacyAuthExtension } from '../auth/LegacyAuthExtension';
import { TfaExtension } from '../auth/TfaExtension';
import { createWebViewClient } from '../client/createWebViewClient';
import { FlowManagerExtension } from '../flows/FlowManagerExtension';
import { AdminWebviewExtension } from '../navigation/AdminWebviewExtension';
import { NavigationExtension } from '../navigation/NavigationExtension';
import { CameraExtension } from '../services/CameraExtension';
import { DeeplinkExtension } from '../services/DeeplinkExtension';
import { DownloadExtension } from '../services/DownloadExtension';
import { KivaroExtension } from '../services/KivaroExtension';
import { StableScreensExtension } from '../services/StableScreensExtension';
import { AdminStateExtension } from '../state/AdminStateExtension';
import { AnalyticsExtension } from '../state/AnalyticsExtension';
import type { MobileBridgeClient } from '../types/members';

/** The order matters: each extension uses members of those before it. */
export function createMobileBridgeWebView(
  userAgent: () => string,
  isWebViewInspectable: () => boolean,
  getOverrideApi?: GetOverrideApi,
): MobileBridgeClient {
  const client: MobileBridgeClient = createWebViewClient({
    applicationUserAgent: userAgent(),
    isWebViewInspectable,
    isTrusted(url) {
      const { isToravelWebViewEnabled, shopDomain } = client.state;
      // If the admin has a host of its own, the shop's domain isn't trusted.
      return isTrusted(url, isToravelWebViewEnabled.peek() ? undefined : shopDomain.peek());
    },
  })
    .extend(new AnalyticsExtension())
    .extend(new AdminStateExtension())
    .extend(new AdminWebviewExtension())
    .extend(new TfaExtension())
    .extend(new AuthExtension())
    .extend(new LegacyAuthExtension())
    .extend(new NavigationExtension())
    .extend(new DeeplinkExtension())
    .extend(new FlowManagerExtension())
    .extend(new StableScreensExtension())
    .extend(new DownloadExtension())
    .extend(new CameraExtension())
    .extend(new KivaroExtension())
    .extend(new MobileBridgeExtension(getOverrideApi));
  return client;
}
