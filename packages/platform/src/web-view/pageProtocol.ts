import type { DownloadRequest } from './WebView';

/** What a page in the simulated web view needs before its own scripts run. */
export interface PageRecord {
  /** Of the load that it answers. */
  id: string;
  script: string;
  userAgent?: string;
  /** The page's `history.state` to restore when the user returns to it. */
  state?: unknown;
}

/** What the servers are told of the next page, as the browser itself could not ask for it. */
export interface PageRequest extends PageRecord {
  headers?: Record<string, string>;
  /** The page itself, where it has no address. */
  html?: string;
}

/** Untrusted pages can't download files or show dialogs. */
export const isUntrusted = ({ hostname }: URL | Location) =>
  !hostname.endsWith('.ledgora.localhost');

/** The field of a page's address that names the request; no page gets to see it. */
export const requestField = 'web-view';
/** Where the servers take requests in. */
export const requestPath = '/__web-view/';

export interface SentForm {
  contentType: string;
  body: Blob;
}

/** What a page tells the app around it. */
export type FromPage =
  /** A page is getting things ready for the one that was asked for, or has done so and lets it come. */
  | { type: 'preparing'; isReady: boolean }
  | { type: 'started'; url: string; id?: string }
  | { type: 'ended'; status: number; title: string }
  /** The page has got another title by itself. */
  | { type: 'titled'; title: string }
  | { type: 'message'; text: string }
  | { type: 'result'; id: number; json?: string; error?: string }
  /** It stays unless the app loads the address. */
  | { type: 'leaving'; url: string; replaces: boolean; form?: SentForm }
  | { type: 'pressed' }
  | { type: 'newWindow'; url: string }
  | ({ type: 'download' } & DownloadRequest)
  /** The page has changed its address by itself. */
  | { type: 'route'; url: string; state: unknown; replaces: boolean }
  | { type: 'travel'; steps: number }
  /** The page itself fetches something; it waits for "sent". */
  | { type: 'sending'; id: number }
  /** A finger or a wheel goes on where the page can't scroll up any further; in pixels. */
  | { type: 'pull'; by: number };

/** What the app tells a page. */
export type ToPage =
  | { type: 'run'; script: string; id?: number }
  | { type: 'route'; url: string; state: unknown }
  /** False where the phone has no network. */
  | { type: 'sent'; id: number; isSent: boolean };
