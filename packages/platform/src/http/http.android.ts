import { serviceHost } from '../build/settings';
import type { Http } from './http';
import { noteReachability, probeWhileLost } from './networkBack';
import { send } from './send';

function connectionLost() {
  noteReachability(false);
  return new TypeError('Network request failed');
}

/**
 * When the connection is lost during a response, the library returns the part that has arrived as
 * if it were complete.
 */
function rejectIncomplete(answer: Response): Response {
  const { headers, status } = answer;
  // The library removes this header when it has decompressed the response.
  const length = headers.get('content-length');
  const readBytes = answer.arrayBuffer.bind(answer);
  answer.arrayBuffer = async () => {
    const content = await readBytes();
    if (length && Number(length) !== content.byteLength) throw connectionLost();
    return content;
  };
  const readText = answer.text.bind(answer);
  // The library's `json` calls this, too.
  answer.text = async () => {
    const text = await readText();
    const isEmpty = status === 204 || length === '0';
    const isData = answer.ok && !isEmpty && headers.get('content-type')?.includes('json');
    // All data come as an object or a list.
    if (isData && !['}', ']'].includes(text.trimEnd().slice(-1))) throw connectionLost();
    return text;
  };
  return answer;
}

export const http: Http = {
  fetch: (url, init) =>
    // The cookie store is shared with the web views, and no service expects their cookies from the app.
    send(async (request) => {
      const answer = await fetch(url, { credentials: 'omit', ...request });
      // Events and measurements may be answered by an empty text.
      return init?.isAnalytics ? answer : rejectIncomplete(answer);
    }, init),
};

// Any answer will do.
probeWhileLost(() => {
  http
    .fetch(`https://${serviceHost('banking')}/`, { method: 'HEAD', timeout: 10_000 })
    .catch(() => {});
});
