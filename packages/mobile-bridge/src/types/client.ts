import type { DownloadRequest } from '@ledgora/platform/web-view';

/** The app itself, a page that it talks to, or anybody else, who may load pages and nothing more. */
export type Asker = 'app' | 'page' | 'stranger';

export interface WebRequest {
  url: string;
  from: Asker;
  /**
   * The page before it hasn't come yet: the server sends people on, or they are impatient. It is asked
   * for by whoever asked for that one.
   */
  isRedirect?: boolean;
}

/**
 * False stops the request, true lets it go without asking the interceptors behind; `next()` gives
 * their answer.
 */
export type RequestInterceptor = (
  request: WebRequest,
  next: () => Promise<boolean>,
) => boolean | Promise<boolean>;

export type LoadListener<Load = { url: string }> = (load: Load) => void;

/** One live web view, before any extension. Each listener comes with the function that removes it. */
export interface BaseWebViewClient {
  readonly id: string;

  /**
   * Loads an address once the load interceptors and then the request interceptors agree. Gives
   * whether the load has begun: false if somebody stopped it, or another one came in between.
   * What the app does for a page is still asked for by that page.
   */
  loadWithInterceptors(load: {
    url: string;
    headers?: Record<string, string>;
    from?: Asker;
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

  /** Says something to the page, if it is one that the app talks to. */
  postMessage(text: string): void;
  /** Hears the pages that the app talks to, and no frames inside them; takes the former's place. */
  setMessageListener(listener: (text: string) => void): void;
  /** Which document stands; empty where none does. Within its site it may have gone on by itself. */
  pageUrl(): string;
  /** Whether the app talks to the page with this address. */
  mayTalk(url: string): boolean;
  /** Whether another document is on its way. */
  isLoading(): boolean;
  /** Whether the page that stands only waits for the next document to begin. */
  isLeaving(): boolean;

  /** Requests of the page, and those of the app that ask. The first one put in is asked first. */
  addRequestInterceptor(interceptor: RequestInterceptor, id?: string): void;
  /** Will be asked before those that are there. */
  insertRequestInterceptor(interceptor: RequestInterceptor): void;
  removeRequestInterceptor(id: string): void;
  /** The interceptor is asked before each load that the app starts. */
  addLoadRequestInterceptor(interceptor: RequestInterceptor): void;
  /** The page wants a new window. True: somebody has seen to it. */
  addCreateWindowRequestInterceptor(interceptor: RequestInterceptor): void;

  /** Somebody presses the page with this address. */
  addPressListener(listener: LoadListener): () => void;
  /** Another document takes the place of the present one, whose functions are gone with it. */
  addLoadStartedListener(listener: LoadListener): () => void;
  addLoadEndedListener(listener: LoadListener): () => void;
  addLoadFailedListener(listener: LoadListener<Pick<WebRequest, 'url' | 'from'>>): () => void;
  /** Hears of files that a page offers, whoever it is. */
  setDownloadRequestHandler(handler?: (request: DownloadRequest) => void): void;

  /** Undoes what the extensions hold, the last one first, and closes the web view. */
  destroy(): void;
}

/** Adds members to a client; one of a known name hides the former from all that come later. */
export interface Extension<Client, Added extends object> {
  extend(client: Client): Added & { dispose?(): void };
}

export type Extendable<Members> = Members & {
  /** Gives the client with the extension's members; this one stays as it is. */
  extend<Added extends object>(
    extension: Extension<Extendable<Members>, Added>,
  ): Extendable<Members & Omit<Added, 'dispose'>>;
};

export type WebViewClient = Extendable<BaseWebViewClient>;
