import { monotonicClock } from '@ledgora/platform';
import { BLANK_PAGE } from '../addresses/adminUrls';
import type { Asker, BaseWebViewClient } from '../types/client';
import type { AdminStateMembers, AdminWebviewMembers } from '../types/members';
import { isWithinSignIn } from './loginUrls';

/** So often a minute can strangers bring people back: the page that they come to may lead away again. */
const MOST_RETURNS = 3;
const RETURNS_WINDOW = 60_000;

type Client = BaseWebViewClient & AdminStateMembers & AdminWebviewMembers;

/**
 * A stranger's page could keep ours from coming by asking for others, and have people sign in. So it goes
 * before anybody follows such a wish; then only the server of our page can ask.
 */
export function leaveStrangers(client: Client) {
  let returns: number[] = [];
  /** Who has asked for the load that follows once the page has gone. */
  let leftFor: Asker | undefined;

  function leave(from: Asker) {
    if (leftFor) return;
    if (from === 'stranger') {
      const now = monotonicClock.now();
      returns = returns.filter((time) => time > now - RETURNS_WINDOW);
      if (returns.length >= MOST_RETURNS) return;
      returns.push(now);
    }
    leftFor = from;
    client.state.webViewState.value = 'popping';
    void client.loadUrl(BLANK_PAGE);
  }
  client.insertRequestInterceptor(({ url, from, isDoubtful }, next) => {
    const page = client.pageUrl();
    const isLogin = page && !client.mayTalk(page) && isWithinSignIn(url);
    if (!isDoubtful && !isLogin) return next();
    leave(from);
    return false;
  });
  client.addLoadStartedListener(({ url }) => {
    if (!leftFor || url === BLANK_PAGE) return;
    // One of their pages was on its way already, and would lead on.
    if (!client.mayTalk(url)) void client.loadUrl(BLANK_PAGE);
    else leftFor = undefined;
  });
  client.addLoadEndedListener(async ({ url }) => {
    const from = leftFor;
    if (!from || url !== BLANK_PAGE) return;
    leftFor = undefined;
    await client.loadPresentPage(from);
    client.clearHistory();
  });
}
