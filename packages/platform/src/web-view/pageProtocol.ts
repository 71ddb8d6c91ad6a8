import type { DownloadRequest } from './WebView';

/** What a page in the simulated web view needs before its own scripts run. */
export interface PageRecord {
  /** The id of the load that this page belongs to. */
  id: string;
  script: string;
  userAgent?: string;
  /** The page's `history.state` to restore when the user returns to it. */
  state?: unknown;
}

/** Passed to the server with the next page load, since a frame can't send headers or scripts itself. */
export interface PageRequest extends PageRecord {
  headers?: Record<string, string>;
  /** The page itself, if it has no address. */
  html?: string;
}

/** Untrusted pages can't download files or show dialogs. */
export const isUntrusted = ({ hostname }: URL | Location) =>
  !hostname.endsWith('.ledgora.localhost');

/** The query parameter that identifies the request. It is removed before the page's scripts run. */
export const requestField = 'web-view';
/** The path at which the local service receives these requests. */
export const requestPath = '/__web-view/';

export interface SentForm {
  contentType: string;
  body: Blob;
}

/** The messages of a page to the app. */
export type FromPage =
  /** The current page delays the next load until it has finished something. */
  | { type: 'preparing'; isReady: boolean }
  | { type: 'started'; url: string; id?: string }
  | { type: 'ended'; status: number; title: string }
  /** The page has changed its title. */
  | { type: 'titled'; title: string }
  | { type: 'message'; text: string }
  | { type: 'result'; id: number; json?: string; error?: string }
  /** The page stays until the app loads the address. */
  | { type: 'leaving'; url: string; replaces: boolean; form?: SentForm }
  | { type: 'pressed' }
  | { type: 'newWindow'; url: string }
  | ({ type: 'download' } & DownloadRequest)
  /** The page has changed its own address. */
  | { type: 'route'; url: string; state: unknown; replaces: boolean }
  | { type: 'travel'; steps: number }
  /** The page sends a request, and waits for "sent" first. */
  | { type: 'sending'; id: number }
  /** The user pulls the page down although it is at its top; in pixels. */
  | { type: 'pull'; by: number };

/** The messages of the app to a page. */
export type ToPage =
  | { type: 'run'; script: string; id?: number }
  | { type: 'route'; url: string; state: unknown }
  /** False when the simulated network is off. */
  | { type: 'sent'; id: number; isSent: boolean };
