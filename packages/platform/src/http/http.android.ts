import type { Http } from './http';
import { send } from './send';

export const http: Http = {
  fetch: (url, init) => send((request) => fetch(url, request), init),
};
