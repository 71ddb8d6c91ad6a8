import type { Http } from './http';
import { send } from './send';

/**
 * Where the connection breaks within an answer, the library gives what has come as if it were all.
 * Half a JSON text can't be read anyway, but half a file would be kept.
 */
function refuseHalf(answer: Response): Response {
  const read = answer.arrayBuffer.bind(answer);
  answer.arrayBuffer = async () => {
    const content = await read();
    // The library takes it away where it has unpacked the answer.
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
      async (request) => refuseHalf(await fetch(url, { credentials: 'omit', ...request })),
      init,
    ),
};
