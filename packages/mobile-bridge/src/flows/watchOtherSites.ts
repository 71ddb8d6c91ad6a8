import { isToravelAdminHost } from '@ledgora/identity';
import { debouncePresses, parseUrl } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import { BLANK_PAGE, isLegacyAdminUrl } from '../addresses/adminUrls';
import { isWithinSignIn } from '../auth/loginUrls';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
import type { WebRequest } from '../types/client';
import type { OtherSite } from '../types/members';
import { WebViewStateHelpers } from '../types/webViewState';
import type { FlowManagerClient } from './FlowManagerExtension';

/**
 * Pages of other sites get no screen of their own: they replace the page of the top screen, and going back once
 * leads to that page.
 */
export function watchOtherSites(
  client: FlowManagerClient,
  stack: () => MobileBridgeScreenStack | undefined,
) {
  const { webViewState, shopDomain } = client.state;
  const otherSite = signal<OtherSite | undefined>(undefined);
  /** The last screen that has shown its own page. */
  let shown: StackScreen | undefined;
  /** The last load, if it was another site that failed. */
  let lost: Pick<WebRequest, 'url' | 'from'> | undefined;
  const isOwn = (url: string) =>
    isToravelAdminHost(url) || isLegacyAdminUrl(url, shopDomain.peek());

  /** Loads the screen's own page. The history can't be used, since the other site may have changed it. */
  function comeBack() {
    // If the page redirects to the other site again, the next press closes the screen. A double tap must not.
    debouncePresses();
    shown = undefined;
    otherSite.value = { ...otherSite.peek(), comeBack: undefined };
    webViewState.value = 'popping';
    void client.loadPresentPage();
  }
  const wayBack = () => {
    const top = stack()?.peek();
    return top && top === shown ? comeBack : undefined;
  };
  /** Opens a screen above the site's. It has its own way back. */
  async function giveWay(open: () => Promise<void>) {
    const site = otherSite.peek();
    if (site) otherSite.value = { ...site, comeBack: undefined };
    await open();
    // If the user has left that screen before it was ready, the site is visible again.
    const present = otherSite.peek();
    if (present) otherSite.value = { ...present, comeBack: wayBack() };
    coverHistory();
  }
  function coverHistory() {
    if (otherSite.peek()) stack()?.abandonHistory();
  }
  function look({ url }: { url: string }) {
    otherSite.value =
      isOwn(url) || url === BLANK_PAGE
        ? undefined
        : {
            untrustedHost: client.isTrusted(url) ? undefined : parseUrl(url)?.host,
            comeBack: wayBack(),
          };
    coverHistory();
  }
  const arrive = () => {
    // A modal without an address closes before its links are followed.
    shown = stack()
      ?.getAll()
      .findLast(({ modal }) => !modal || modal.routable);
  };
  /** A site that failed has no screen that could be reloaded, so its link is followed again. */
  function followAgain() {
    if (!lost) return false;
    const failure = webViewState.peek();
    webViewState.value = 'refreshing';
    void client.loadWithInterceptors(lost).then((isOnItsWay) => {
      // The site was opened outside of this web view, which shows the error again.
      if (!isOnItsWay && !client.isLoading() && webViewState.peek() === 'refreshing')
        webViewState.value = failure;
    });
    return true;
  }
  client.addLoadRequestInterceptor(({ url }, next) => {
    if (url !== lost?.url) lost = undefined;
    return next();
  });
  client.addLoadStartedListener((page) => {
    lost = undefined;
    // The site may have gone back in its history, to an admin page of another screen.
    if (otherSite.peek() && isOwn(page.url) && webViewState.peek() === 'idle')
      webViewState.value = 'popping';
    look(page);
    // Other sites never report that they have loaded, so loading ends here and doesn't wait for their images.
    const state = webViewState.peek();
    const isAwaited = state === 'refreshing' || (state === 'loading' && !isWithinSignIn(page.url));
    if (otherSite.peek() && (isAwaited || WebViewStateHelpers.isError(state)))
      webViewState.value = 'idle';
  });
  client.addLoadFailedListener((page) => {
    look(page);
    // A sign-in is restarted by the page that needs it.
    lost = isOwn(page.url) || isWithinSignIn(page.url) ? undefined : page;
  });
  // Some pages were loaded before their screen opened, and others never report it.
  webViewState.subscribe((state) => state === 'idle' && !otherSite.peek() && arrive());
  client.addLoadEndedListener(({ url }) => isOwn(url) && arrive());
  return { otherSite, giveWay, followAgain };
}
