import { parseUrl } from '@ledgora/platform';
import { BLANK_PAGE, CACHED_WEBVIEW_PATH } from '../addresses/adminUrls';
import type { StackScreen } from '../screens/MobileBridgeScreenStack';
import { MobileBridgeStandardEvent } from '../types/events';
import type { PageLocation } from '../types/page';
import { type WebViewError, type WebViewState, WebViewStateHelpers } from '../types/webViewState';
import type { FlowManagerClient } from './FlowManagerExtension';
import { timeLimit } from './timeLimit';
import { watchSilentPages } from './watchSilentPages';

/** An empty screen shows an error after this time. A page that loads later still replaces it. */
export const PAGE_LOAD_TIMEOUT_MS = 10_000;
const missing: WebViewError = { type: 'error', retryable: true, reason: 'no answer' };

interface Watcher {
  top(): StackScreen | undefined;
  /** The page in the web view belongs to the top screen. */
  isShown(): boolean;
  /** The page has loaded, but hasn't reported it. */
  onSilentPage(page: PageLocation): void;
  /** The page failed while it was going back. */
  onLateFailure(): void;
  onNewDocument(): void;
  /** Going back in the history would lead to a file. */
  onFileInHistory(): void;
  /** The top screen was waiting for what is a file, and keeps its page. */
  onFileForPage(): void;
  /** Retries another site that couldn't be loaded. Returns false if there is none. */
  followAgain(): boolean;
}

/** Sets the web view's state to an error if the top screen's page doesn't load in time. */
export function watchPage(client: FlowManagerClient, watcher: Watcher) {
  const { webViewState } = client.state;
  let failure: WebViewState | undefined;
  /** While this is true, pages that load belong to the sign-in. */
  let isSigningIn = false;
  let isAskedForAgain = false;

  const loadTimeout = timeLimit(PAGE_LOAD_TIMEOUT_MS, () => {
    isAskedForAgain = false;
    const top = watcher.top();
    if (!top || top.options.disableLoaderTimeout) return;
    const isOnItsWay = ['loading', 'refreshing'].includes(webViewState.peek() as string);
    if (isSigningIn || isOnItsWay) giveUp();
  });
  const silentPages = watchSilentPages(client, (page) => {
    const top = watcher.top();
    const isAwaited = top && WebViewStateHelpers.canTransitionToIdle(webViewState.peek());
    if (isAwaited && !top.options.disableLoaderTimeout) watcher.onSilentPage(page);
  });

  /** Shows the error although another page is loaded: it isn't the one that the user waits for. */
  function giveUp() {
    if (WebViewStateHelpers.canTransitionToIdle(webViewState.peek())) webViewState.value = missing;
  }
  function awaitPage() {
    isSigningIn = false;
    if (watcher.top()) loadTimeout.request();
  }

  client.addLoadFailedListener(() => {
    isAskedForAgain = false;
    // A page that is preloaded has no screen yet.
    if (!watcher.top()) return;
    watcher.onNewDocument();
    if (webViewState.peek() === 'popping') return watcher.onLateFailure();
    failure = { type: 'error', retryable: true, reason: 'load failed' };
    webViewState.value = failure;
  });
  client.addFileListener(({ urls }) => {
    isAskedForAgain = false;
    loadTimeout.cancel();
    const top = watcher.top();
    // The link has already opened a screen, which would stay empty.
    const isForFile = urls.some((url) => parseUrl(url)?.pathname === top?.pathname);
    // A page that led to the sign-in has the file's URL.
    if (urls.includes(client.pageUrl())) watcher.onFileInHistory();
    if (top && isForFile && !watcher.isShown()) {
      top.isGone = true;
      return top.mobileBridge.goBack();
    }
    if (isForFile) watcher.onFileForPage();
    client.transitionToIdle();
  });
  client.addLoadStartedListener(({ url }) => {
    isAskedForAgain = false;
    if (url !== BLANK_PAGE && !url.endsWith(CACHED_WEBVIEW_PATH)) loadTimeout.cancel();
    watcher.onNewDocument();
    if ([failure, missing].includes(webViewState.peek() as WebViewError))
      webViewState.value = 'loading';
  });
  client.addSignInListener((isByUser) => {
    silentPages.cancel();
    if (isByUser) {
      // No time limit while the user signs in.
      isAskedForAgain = false;
      return loadTimeout.cancel();
    }
    awaitPage();
    isSigningIn = true;
  });
  client.addLoadRequestInterceptor(async (_request, next) => {
    const may = await next();
    if (may) {
      // The previous page doesn't matter any more, such as the one that led to a sign-in.
      silentPages.cancel();
      awaitPage();
    }
    return may;
  });

  return {
    awaitPage,
    giveUp,
    isMissing: () => webViewState.peek() === missing,
    /** The page has called the app. */
    onPageCall() {
      isAskedForAgain = false;
      silentPages.cancel();
      loadTimeout.cancel();
      if (webViewState.peek() === missing) webViewState.value = 'loading';
    },
    forget: loadTimeout.cancel,
    stop: silentPages.cancel,
    reload() {
      // Until the missing page begins to load, the view would reload the previous one.
      if (isAskedForAgain) return;
      client.analytics.peek()?.trackEvent({ type: MobileBridgeStandardEvent.WEBVIEW_RELOADED });
      loadTimeout.cancel();
      if (watcher.followAgain()) return;
      const state = webViewState.peek();
      if (state !== missing && state !== 'loading') {
        client.reload();
        // After a pull-to-refresh the user still sees the previous page, and needs no timeout.
        if (WebViewStateHelpers.isError(state)) awaitPage();
        return;
      }
      isAskedForAgain = true;
      awaitPage();
      if (state === missing) client.giveUpSignIn();
      void client.loadPresentPage();
      // Pulled down before the time was over.
      if (state === 'loading') webViewState.value = 'refreshing';
    },
  };
}
