import type { Http } from './http';

export const http: Http = { fetch: (url, init) => fetch(url, init) };
