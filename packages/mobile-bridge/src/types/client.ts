import type { DownloadRequest } from '@ledgora/platform/web-view';

/** Who asks for a load: the app, a trusted page, or an untrusted one, which may do nothing else. */
export type Requester = 'app' | 'page' | 'untrusted';

export interface WebRequest {
  url: string;
  from: Requester;
  /**
   * The previous load hasn't ended yet: the server redirects, or the user has pressed another link. `from` is
   * taken over from that load.
   */
  isRedirect?: boolean;
}

/** Returns false to stop the request, true to allow it, or `next()` to leave it to the other interceptors. */
export type RequestInterceptor = (
  request: WebRequest,
  next: () => Promise<boolean>,
) => boolean | Promise<boolean>;

/** A page load whose response was a file. */
export interface FileLoad {
  /** The requested URL, and those that the server has redirected to. */
  urls: readonly string[];
}

export type LoadListener<Load = { url: string }> = (load: Load) => void;

/** One live web view, without extensions. Adding a listener returns the function that removes it. */
export interface BaseWebViewClient {
  readonly id: string;

  /**
   * Loads an address if the load interceptors and then the request interceptors allow it. Returns whether the
   * load has begun: false if an interceptor stopped it, or a newer load replaced it. Pass the page's `from` when
   * the app loads something on behalf of a page.
   */
  loadWithInterceptors(load: {
    url: string;
    headers?: Record<string, string>;
    from?: Requester;
  }): Promise<boolean>;
  /** Loads an address without asking the request interceptors. */
  loadUrl(url: string): Promise<boolean>;
  reload(): void;
  goBack(steps?: number): void;
  clearHistory(): void;

  injectJavaScript(script: string): void;
  /** The value of an expression, as JSON text; rejects when the page can't run it. */
  evaluateJavaScript(expression: string): Promise<string>;
  /** Runs in every page from the next load on. */
  setInjectedJavaScriptOnPageLoad(script: string): void;

  /** Sends a message to the page, if it is trusted. */
  postMessage(text: string): void;
  /** Receives messages from trusted pages, not from frames inside them. Replaces the previous listener. */
  setMessageListener(listener: (text: string) => void): void;
  /** The loaded document's address; empty if there is none. Its router may have changed the path since. */
  pageUrl(): string;
  /** Whether a page with this address may talk to the app. */
  isTrusted(url: string): boolean;
  /** Whether another document is being loaded. */
  isLoading(): boolean;
  /** Whether another document was requested and hasn't begun to replace this one. */
  isLeaving(): boolean;

  /** Intercepts requests of the page, and the app's `loadWithInterceptors`, in the order of adding. */
  addRequestInterceptor(interceptor: RequestInterceptor, id?: string): void;
  /** Like `addRequestInterceptor`, but runs before the present ones. */
  insertRequestInterceptor(interceptor: RequestInterceptor): void;
  removeRequestInterceptor(id: string): void;
  /** Intercepts each load that the app starts. */
  addLoadRequestInterceptor(interceptor: RequestInterceptor): void;
  /** Intercepts a page's request for a new window. Returning true means that it was handled. */
  addCreateWindowRequestInterceptor(interceptor: RequestInterceptor): void;

  /** The user has pressed something in the page. */
  addPressListener(listener: LoadListener): () => void;
  /** Another document replaces the present one, whose functions can't be called any more. */
  addLoadStartedListener(listener: LoadListener): () => void;
  addLoadEndedListener(listener: LoadListener): () => void;
  /** The response to a page load was a file, and the previous page stays. */
  addFileListener(listener: LoadListener<FileLoad>): () => void;
  /** The page loads again, and can't go back to those before it. */
  addHistoryLostListener(listener: () => void): () => void;
  addLoadFailedListener(listener: LoadListener<Pick<WebRequest, 'url' | 'from'>>): () => void;
  /** Receives the downloads of all pages, including untrusted ones. */
  setDownloadRequestHandler(handler?: (request: DownloadRequest) => void): void;

  /** Disposes the extensions, the last one first, and closes the web view. */
  destroy(): void;
}

/** Adds members to a client. One with an existing name overrides it for later extensions. */
export interface Extension<Client, Added extends object> {
  extend(client: Client): Added & { dispose?(): void };
}

export type Extendable<Members> = Members & {
  /** Returns a new client with the extension's members; this one doesn't change. */
  extend<Added extends object>(
    extension: Extension<Extendable<Members>, Added>,
  ): Extendable<Members & Omit<Added, 'dispose'>>;
};

export type WebViewClient = Extendable<BaseWebViewClient>;
