import { isToravelAdminHost } from '@ledgora/identity';
import { settle } from '@ledgora/platform';
import { signal } from '@preact/signals-core';
import { BLANK_PAGE, isLegacyAdminUrl, parseUrl } from '../addresses/adminUrls';
import { isWithinSignIn } from '../auth/loginUrls';
import type { MobileBridgeScreenStack, StackScreen } from '../screens/MobileBridgeScreenStack';
import type { WebRequest } from '../types/client';
import type { OtherSite } from '../types/members';
import { WebViewStateHelpers } from '../types/webViewState';
import type { FlowManagerClient } from './FlowManagerExtension';

/**
 * Pages of other sites have no screen of their own: they stand in place of the page that the screen on
 * top shows, and one step back leads to that one.
 */
export function watchOtherSites(
  client: FlowManagerClient,
  stack: () => MobileBridgeScreenStack | undefined,
) {
  const { webViewState, shopDomain } = client.state;
  const otherSite = signal<OtherSite | undefined>(undefined);
  /** The screen that has shown its own page. */
  let shown: StackScreen | undefined;
  /** Another site that couldn't be loaded, and who had asked for it; until anything else is. */
  let lost: Pick<WebRequest, 'url' | 'from'> | undefined;
  const isOwn = (url: string) =>
    isToravelAdminHost(url) || isLegacyAdminUrl(url, shopDomain.peek());

  /** The page's history could lead anywhere: the other site has a say in it. */
  function comeBack() {
    // Where its server leads here again, the next step leaves the screen. A second press didn't mean that.
    settle();
    shown = undefined;
    otherSite.value = { ...otherSite.peek(), comeBack: undefined };
    webViewState.value = 'popping';
    void client.loadPresentPage();
  }
  const wayBack = () => {
    const top = stack()?.peek();
    return top && top === shown ? comeBack : undefined;
  };
  /** A screen opens above the site's, and has its own way back. */
  async function giveWay(open: () => Promise<void>) {
    const site = otherSite.peek();
    if (site) otherSite.value = { ...site, comeBack: undefined };
    await open();
    // Whoever has left the screen before it stood is at the site again.
    const present = otherSite.peek();
    if (present) otherSite.value = { ...present, comeBack: wayBack() };
    coverHistory();
  }
  /** From here on no steps of the page's history lead from screen to screen. */
  function coverHistory() {
    if (otherSite.peek())
      for (const screen of stack()?.getAll() ?? []) screen.historyEntries = Infinity;
  }
  function look({ url }: { url: string }) {
    otherSite.value =
      isOwn(url) || url === BLANK_PAGE
        ? undefined
        : {
            stranger: client.mayTalk(url) ? undefined : parseUrl(url)?.host,
            comeBack: wayBack(),
          };
    coverHistory();
  }
  const arrive = () => {
    // A modal without an address closes before its links lead anywhere.
    shown = stack()
      ?.getAll()
      .findLast(({ modal }) => !modal || modal.routable);
  };
  /** No screen of the app stands for a site that didn't come: its link is followed again. */
  function followAgain() {
    if (!lost) return false;
    webViewState.value = 'refreshing';
    void client.loadWithInterceptors(lost);
    return true;
  }
  client.addLoadRequestInterceptor(({ url }, next) => {
    if (url !== lost?.url) lost = undefined;
    return next();
  });
  client.addLoadStartedListener((page) => {
    lost = undefined;
    // The site may have gone back in its history, to a page of ours that this screen doesn't show.
    if (otherSite.peek() && isOwn(page.url) && webViewState.peek() === 'idle')
      webViewState.value = 'popping';
    look(page);
    // Other sites' pages never report that they have loaded, so the refresh ends here. The last of their
    // pictures may never come.
    const state = webViewState.peek();
    if (otherSite.peek() && (state === 'refreshing' || WebViewStateHelpers.isError(state)))
      webViewState.value = 'idle';
  });
  client.addLoadFailedListener((page) => {
    look(page);
    // A sign-in begins anew with the page that needs it.
    lost = isOwn(page.url) || isWithinSignIn(page.url) ? undefined : page;
  });
  // Some pages were there before their screen, and others never say that they are.
  webViewState.subscribe((state) => state === 'idle' && !otherSite.peek() && arrive());
  client.addLoadEndedListener(({ url }) => isOwn(url) && arrive());
  return { otherSite, giveWay, followAgain };
}
