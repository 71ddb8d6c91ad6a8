import { monotonicClock } from '@ledgora/platform';
import type { BaseWebViewClient } from '../types/client';
import type { AdminWebviewMembers } from '../types/members';
import { isWithinSignIn } from './loginUrls';

/** So often a minute can strangers bring people back: the page that they come to may lead away again. */
const MOST_RETURNS = 3;
const RETURNS_WINDOW = 60_000;

/** Strangers sign nobody in. Whoever follows their links to a login gets the page that they are at. */
export function leaveStrangers(client: BaseWebViewClient & AdminWebviewMembers) {
  let returns: number[] = [];
  client.insertRequestInterceptor(({ url }, next) => {
    const page = client.pageUrl();
    if (!page || client.mayTalk(page) || !isWithinSignIn(url)) return next();
    const now = monotonicClock.now();
    returns = returns.filter((time) => time > now - RETURNS_WINDOW);
    if (returns.length < MOST_RETURNS) {
      returns.push(now);
      void client.loadPresentPage('stranger');
    }
    return false;
  });
}
