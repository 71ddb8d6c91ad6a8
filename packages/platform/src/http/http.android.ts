import { serviceHost } from '../build/settings';
import type { Http, HttpRequest } from './http';
import { noteReachability, probeWhileLost } from './networkBack';
import { send } from './send';

/** The library's own errors differ from those that `send` throws when there is no response at all. */
function withKnownErrors(answer: Response, { signal, isAnalytics }: HttpRequest = {}): Response {
  for (const method of ['text', 'arrayBuffer'] as const) {
    const read = answer[method].bind(answer) as () => Promise<never>;
    // The library's `json` calls `text`, too.
    answer[method] = () =>
      read().catch((cause) => {
        if (signal?.aborted) throw Object.assign(new Error('Aborted'), { name: 'AbortError' });
        if (!isAnalytics) noteReachability(false);
        throw new TypeError('Network request failed', { cause });
      });
  }
  return answer;
}

export const http: Http = {
  fetch: (url, init) =>
    // The cookie store is shared with the web views, and no service expects their cookies from the app.
    send(
      async (request) =>
        withKnownErrors(await fetch(url, { credentials: 'omit', ...request }), init),
      init,
    ),
};

// Any answer will do.
probeWhileLost(() => {
  http
    .fetch(`https://${serviceHost('banking')}/`, { method: 'HEAD', timeout: 10_000 })
    .catch(() => {});
});
