import { BLANK_PAGE, CACHED_WEBVIEW_PATH } from '../addresses/adminUrls';
import type { StackScreen } from '../screens/MobileBridgeScreenStack';
import type { PageLocation } from '../types/page';
import { type WebViewError, type WebViewState, WebViewStateHelpers } from '../types/webViewState';
import { debounced } from './debounced';
import type { FlowManagerClient } from './FlowManagerExtension';
import { watchSilentPages } from './watchSilentPages';

/** Nobody looks at an empty screen for longer. A page that comes later still takes its place. */
export const LONGEST_ABSENCE = 10_000;
const missing: WebViewError = { type: 'error', retryable: true, reason: 'no answer' };

interface Watcher {
  top(): StackScreen | undefined;
  /** The page is there, though it never said so. */
  onSilentPage(page: PageLocation): void;
  /** The page failed while the app was calling it back. */
  onLateFailure(): void;
  onNewDocument(): void;
  /** Asks once more for another site that never came. Gives false where there is none. */
  followAgain(): boolean;
}

/** Notices whether the page that the screen on top waits for comes, and says so in the web view's state. */
export function watchPage(client: FlowManagerClient, watcher: Watcher) {
  const { webViewState } = client.state;
  let failure: WebViewState | undefined;
  /** While this is true, any page that stands only leads to the sign-in. */
  let isSigningIn = false;
  let isAskedForAgain = false;

  const absence = debounced(LONGEST_ABSENCE, () => {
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

  /** Calls the page missing: what stands there isn't what the person waits for. */
  function giveUp() {
    if (WebViewStateHelpers.canTransitionToIdle(webViewState.peek())) webViewState.value = missing;
  }
  function awaitPage() {
    isSigningIn = false;
    if (watcher.top()) absence.request();
  }

  client.addLoadFailedListener(() => {
    isAskedForAgain = false;
    // Nobody looks at a page that is loaded ahead of need.
    if (!watcher.top()) return;
    watcher.onNewDocument();
    if (webViewState.peek() === 'popping') return watcher.onLateFailure();
    failure = { type: 'error', retryable: true, reason: 'load failed' };
    webViewState.value = failure;
  });
  client.addLoadStartedListener(({ url }) => {
    isAskedForAgain = false;
    if (url !== BLANK_PAGE && !url.endsWith(CACHED_WEBVIEW_PATH)) absence.cancel();
    watcher.onNewDocument();
    if ([failure, missing].includes(webViewState.peek() as WebViewError))
      webViewState.value = 'loading';
  });
  client.addSignInListener((isByPeople) => {
    silentPages.heard();
    if (isByPeople) {
      // People may take as long as they like, and whoever gives up can try again.
      isAskedForAgain = false;
      return absence.cancel();
    }
    awaitPage();
    isSigningIn = true;
  });
  client.addLoadRequestInterceptor(async (_request, next) => {
    const may = await next();
    if (may) {
      // Nobody waits for the page before any more, such as the one that led to a sign-in.
      silentPages.heard();
      awaitPage();
    }
    return may;
  });

  return {
    awaitPage,
    giveUp,
    isMissing: () => webViewState.peek() === missing,
    /** The page has said something. */
    heard() {
      isAskedForAgain = false;
      silentPages.heard();
      absence.cancel();
      if (webViewState.peek() === missing) webViewState.value = 'loading';
    },
    forget: absence.cancel,
    stop: silentPages.heard,
    reload() {
      // Until the missing page begins, the view has the one before, and would load that.
      if (isAskedForAgain) return;
      absence.cancel();
      if (watcher.followAgain()) return;
      if (webViewState.peek() !== missing) return client.reload();
      isAskedForAgain = true;
      awaitPage();
      client.giveUpSignIn();
      void client.loadPresentPage();
    },
  };
}
