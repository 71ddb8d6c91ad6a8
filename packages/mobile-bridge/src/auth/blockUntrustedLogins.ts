import { monotonicClock } from '@ledgora/platform';
import type { BaseWebViewClient } from '../types/client';
import type { AdminWebviewMembers } from '../types/members';
import { isWithinSignIn } from './loginUrls';

/** How often a minute the view returns to its page. More could be a loop of redirects. */
const MAX_RETURNS = 3;
const RETURNS_WINDOW = 60_000;

/** Untrusted pages can't start a login: their links to one lead back to the screen's own page. */
export function blockUntrustedLogins(client: BaseWebViewClient & AdminWebviewMembers) {
  let returns: number[] = [];
  client.insertRequestInterceptor(({ url }, next) => {
    const page = client.pageUrl();
    if (!page || client.isTrusted(page) || !isWithinSignIn(url)) return next();
    const now = monotonicClock.now();
    returns = returns.filter((time) => time > now - RETURNS_WINDOW);
    if (returns.length < MAX_RETURNS) {
      returns.push(now);
      void client.loadPresentPage('untrusted');
    }
    return false;
  });
}
