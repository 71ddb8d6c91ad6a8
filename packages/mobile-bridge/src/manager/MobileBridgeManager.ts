import { destroyAllWebViews } from '@ledgora/platform/web-view';
import { signal } from '@preact/signals-core';
import { createCachedWebViewUrl } from '../addresses/adminUrls';
import type { GetOverrideApi } from '../api/MobileBridgeExtension';
import { WebviewAuthStateManager } from '../auth/AuthStateManager';
import type { Extension } from '../types/client';
import { type MobileBridgeEventType, MobileBridgeStandardEvent } from '../types/events';
import type { MobileBridgeClient } from '../types/members';
import { createMobileBridgeWebView } from './createMobileBridgeWebView';
import { createWebViewCache } from './createWebViewCache';
import { type ClientSetup, cleanClient, initializeClient } from './initializeClient';

export interface WebViewCacheSetup extends ClientSetup {
  /** Appended to the app's user agent. */
  userAgentSuffix?: string;
  isWebViewInspectable?: () => boolean;
  getOverrideApi?: GetOverrideApi;
}

/**
 * Provides the web views for admin pages. All of them belong to one shop and one user; call `setupWebViewCache`
 * again for others.
 */
export class MobileBridgeManager {
  readonly baseUserAgent: string;
  userAgent: string;
  private customExtensions: Extension<MobileBridgeClient, object>[] = [];
  /** The setup of all views; undefined while no user is signed in. */
  readonly setup = signal<WebViewCacheSetup | undefined>(undefined);
  private readonly webviewCache;

  constructor(
    userAgentPrefix: string,
    cacheSize = 3,
    private readonly canAutoPopulate = true,
  ) {
    this.baseUserAgent = `${userAgentPrefix} MobileBridge`;
    this.userAgent = this.baseUserAgent;
    const tell = (type: MobileBridgeEventType) => () =>
      this.setup.peek()?.analytics?.({ type, distribution: 1 });
    this.webviewCache = createWebViewCache<MobileBridgeClient>({
      maxCount: cacheSize,
      createWebView: () =>
        createMobileBridgeWebView(
          () => this.userAgent,
          () => this.setup.peek()?.isWebViewInspectable?.() ?? false,
          (client) => this.setup.peek()?.getOverrideApi?.(client),
        ),
      notifier:
        cacheSize > 0
          ? {
              cachePoolHit: tell(MobileBridgeStandardEvent.CACHE_HIT),
              cachePoolMiss: tell(MobileBridgeStandardEvent.CACHE_MISS),
              memoryWarning: tell(MobileBridgeStandardEvent.CACHE_MEMORY_WARNING),
            }
          : undefined,
    });
  }

  setupWebViewCache(setup: WebViewCacheSetup) {
    const initialAdminUrl =
      setup.initialAdminUrl ??
      createCachedWebViewUrl(setup.shopDomain, setup.isToravelWebViewEnabled);
    if (this.canAutoPopulate) this.webviewCache.reset();
    this.userAgent = `${this.baseUserAgent} ${setup.userAgentSuffix ?? ''}`.trim();
    this.webviewCache.setClientInitializer((client) =>
      initializeClient(client, initialAdminUrl, setup, () => this.webviewCache.isTaken(client.id)),
    );
    this.webviewCache.setCleanupOnRelease((client) => cleanClient(client, initialAdminUrl));
    this.setup.value = setup;
    if (this.canAutoPopulate) this.populateCache();
  }

  getWebViewClient(): MobileBridgeClient {
    const client = this.webviewCache.getWebViewClient();
    // An error of the page that was loaded in advance says nothing about the next one.
    client.state.webViewState.value = 'loading';
    return this.customExtensions.reduce<MobileBridgeClient>(
      (extended, extension) => extended.extend(extension),
      client,
    );
  }
  /** Finds a client even while it is in use. */
  getWebViewClientById = (id: string) => this.webviewCache.getWebViewClientById(id);
  releaseWebViewClient = (client: Pick<MobileBridgeClient, 'id'>, isDiscarded = false) =>
    this.webviewCache.releaseWebViewClient(client, isDiscarded);

  addProtectedId = (id: string) => this.webviewCache.addProtectedId(id);
  resetProtectedIds = () => this.webviewCache.resetProtectedIds();
  populateCache = () => this.webviewCache.populate();

  /** Extends every client that is requested from now on. */
  setCustomExtensions(customExtensions: Extension<MobileBridgeClient, object>[]) {
    this.customExtensions = customExtensions;
  }

  /** Call it after a logout or a switch of users. */
  reset() {
    this.setup.value = undefined;
    this.webviewCache.reset();
    WebviewAuthStateManager.reset();
    destroyAllWebViews();
  }
}
