import { serviceHost } from '../build/settings';
import type { Http } from './http';
import { probeWhileLost } from './networkBack';
import { send } from './send';

/**
 * When the connection is lost during a response, the library returns the part that has arrived as
 * if it were complete. Half a JSON text can't be parsed anyway, but half a file would be saved.
 */
function rejectIncomplete(answer: Response): Response {
  const read = answer.arrayBuffer.bind(answer);
  answer.arrayBuffer = async () => {
    const content = await read();
    // The library removes this header when it has decompressed the response.
    const length = answer.headers.get('content-length');
    if (length && Number(length) !== content.byteLength)
      throw new TypeError('Network request failed');
    return content;
  };
  return answer;
}

export const http: Http = {
  fetch: (url, init) =>
    // The cookie store is shared with the web views, and no service expects their cookies from the app.
    send(
      async (request) => rejectIncomplete(await fetch(url, { credentials: 'omit', ...request })),
      init,
    ),
};

// Any answer will do.
probeWhileLost(() => {
  http
    .fetch(`https://${serviceHost('banking')}/`, { method: 'HEAD', timeout: 10_000 })
    .catch(() => {});
});
