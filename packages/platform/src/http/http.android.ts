import type { Http } from './http';
import { send } from './send';

export const http: Http = {
  fetch: (url, init) =>
    // Web views keep their cookies in the same store, and no service wants them from the app.
    send((request) => fetch(url, { credentials: 'omit', ...request }), init),
};
