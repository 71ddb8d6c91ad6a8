import { browserEvent } from '../simulator/browserValue';
import type { Http } from './http';
import { reachableUrl } from './localHosts';
import { noteConnection } from './networkBack';
import { send } from './send';
import { network } from './simulatedNetwork';

// The page's own requests, for example for its files, may have failed meanwhile without the app noticing.
network.subscribe((connection) => noteConnection(connection !== 'off'));
browserEvent(globalThis.window, 'offline')(() => noteConnection(false));
browserEvent(globalThis.window, 'online')(() => noteConnection(true));

export const http: Http = {
  fetch: (url, init) =>
    send(async (request) => {
      await network.pass();
      const address = reachableUrl(url);
      const answerer = network.answerer();
      const answer = answerer
        ? await answerer(new Request(address, { ...request, signal: null }))
        : await fetch(address, request);
      return withCookies(answer);
    }, init),
};

/**
 * A phone's app can read a response's cookies, but a page can't. So the local service repeats them in another header.
 */
function withCookies(answer: Response): Response {
  const cookies = answer.headers.get('x-dev-set-cookie');
  if (!cookies) return answer;
  const headers = new Headers(answer.headers);
  headers.set('set-cookie', cookies);
  return Object.defineProperty(answer, 'headers', { value: headers });
}
