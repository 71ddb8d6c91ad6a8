import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A page's address, with headers for this one request, or the page itself. */
export type WebSource = { url: string; headers?: Record<string, string> } | { html: string };

export interface PageMessage {
  text: string;
  /** Who says it, for example "https://admin.vendrix.example"; "null" for a page given as HTML. */
  origin: string;
  /** False for a frame inside the page, which may come from anywhere. */
  isMainFrame: boolean;
}

export interface DownloadRequest {
  /** May be a `data:` address, which holds the file itself. */
  url: string;
  mimeType?: string;
  suggestedFilename?: string;
  /** The file was the response to a page load, and the previous page stays. */
  cameForPage?: boolean;
}

export interface WebViewProps {
  /** Loaded at first, and whenever it becomes another one. */
  source?: WebSource;
  ref?: Ref<WebViewCommands>;
  style?: StyleProp<ViewStyle>;

  /**
   * Has cookies and storage apart from those that all other web views share, and with them who is
   * signed in. Each isolated view begins with none, and keeps what its pages store until it closes. In a
   * browser it takes them from one that is still open. Fixed from the start.
   */
  isolated?: boolean;
  /** Lets what lies behind show where the page draws nothing. */
  transparent?: boolean;
  /** True by default. */
  scrolls?: boolean;
  /** Whether the system's text size enlarges the page's text too; true by default. */
  scalesText?: boolean;
  userAgent?: string;
  /** A developer's computer may look into the page; browsers always let it. */
  inspectable?: boolean;
  /** Runs in every page from the next one on, before the page's own scripts. */
  pageScript?: string;

  /** What the page says by `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?(message: PageMessage): void;
  /** The only origins that the page may go to; what leads elsewhere does nothing. */
  allowedOrigins?: readonly string[];
  /**
   * Whether the page may go to another address: by a link, a form, a script or the server's
   * redirect. Loads that the app starts are not asked about.
   */
  onNavigate?(url: string): boolean | Promise<boolean>;
  /** Somebody presses the page. No script can pretend that. */
  onPress?(): void;
  /** The page wants to open a window. It gets none; without this, nothing happens. */
  onNewWindow?(url: string): void;
  /** The page offers a file. */
  onDownload?(request: DownloadRequest): void;

  onLoadStart?(page: { url: string }): void;
  /** The page stands. Its status is 400 or more where the server answered with an error. */
  onLoadEnd?(page: { url: string; status: number }): void;
  /** There was no answer. */
  onLoadFailed?(page: { url: string; reason: string }): void;
}

export interface WebViewCommands {
  load(source: WebSource): void;
  reload(): void;
  stop(): void;
  /** One step by default. Does nothing where the history doesn't reach that far. */
  goBack(steps?: number): void;
  goForward(): void;
  /** Forgets all pages but the present one, or the one that is being loaded. */
  clearHistory(): void;
  /** Gives the page a text, as a "message" event. */
  post(text: string): void;
  run(script: string): void;
  /**
   * The value of an expression in the page, as JSON; a function that is called at once makes one of
   * any script. Rejects when the page can't run it, or goes away meanwhile.
   */
  evaluate(expression: string): Promise<string>;
}

/**
 * Shows a web page. All addresses are those that the app knows its hosts by, "https://" and no port,
 * wherever the page really comes from.
 *
 *     <WebView
 *       source={{ url }}
 *       isolated
 *       onMessage={({ text }) => text === 'ready' && setReady(true)}
 *     />
 */
export declare function WebView(props: WebViewProps): ReactNode;
