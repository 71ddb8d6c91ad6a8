import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A page's address, with headers for this one request, or the page itself. */
export type WebSource = { url: string; headers?: Record<string, string> } | { html: string };

export interface PageMessage {
  text: string;
  /** The sender's origin, for example "https://admin.vendrix.example"; "null" for a page given as HTML. */
  origin: string;
  /** False for a frame inside the page, which may belong to any site. */
  isMainFrame: boolean;
}

export interface DownloadRequest {
  /** May be a `data:` address, which contains the file itself. */
  url: string;
  mimeType?: string;
  suggestedFilename?: string;
  /** The web view's own, if the app has set one: some servers give a file to nobody else. */
  userAgent?: string;
  /** The file was the response to a page load, and the previous page stays. */
  cameForPage?: boolean;
}

export interface WebViewProps {
  /** Loaded at first, and whenever it changes. */
  source?: WebSource;
  ref?: Ref<WebViewCommands>;
  style?: StyleProp<ViewStyle>;

  /**
   * Keeps cookies and storage, and with them the login, apart from all other web views. Each
   * isolated view starts without any and keeps what its pages store until it closes. In a browser,
   * a new one clears those of an isolated view that is still open. Can't be changed later.
   */
  isolated?: boolean;
  /** Shows what is behind the view where the page draws nothing. */
  transparent?: boolean;
  /** True by default. */
  scrolls?: boolean;
  /** Whether the system's text size enlarges the page's text too; true by default. */
  scalesText?: boolean;
  userAgent?: string;
  /** Lets developers inspect the page from a computer; browsers always do. */
  inspectable?: boolean;
  /** Runs in every page that loads from now on, before the page's own scripts. */
  pageScript?: string;

  /** Receives what the page sends by `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?(message: PageMessage): void;
  /** The only origins that the page may go to; links to others do nothing. */
  allowedOrigins?: readonly string[];
  /**
   * Decides whether the page may go to another address: by a link, a form, a script or the server's
   * redirect. Not called for loads that the app starts.
   */
  onNavigate?(url: string): boolean | Promise<boolean>;
  /** The user presses the page. Scripts can't trigger this. */
  onPress?(): void;
  /** The page wants to open a window. Without this handler nothing happens. */
  onNewWindow?(url: string): void;
  /** The page offers a file for download. */
  onDownload?(request: DownloadRequest): void;

  onLoadStart?(page: { url: string }): void;
  /** The page has loaded. The status is 400 or more if the server answered with an error. */
  onLoadEnd?(page: { url: string; status: number }): void;
  /** The server didn't answer, or the page may not go to this address. */
  onLoadFailed?(page: { url: string; reason: string }): void;
  /** The system has ended the page's process. The page loads again, but there is no way back to those before it. */
  onHistoryLost?(): void;
}

export interface WebViewCommands {
  load(source: WebSource): void;
  reload(): void;
  /** One step by default. Does nothing if the history is shorter than that. */
  goBack(steps?: number): void;
  goForward(): void;
  /** Removes all pages from the history but the current one, or the one that is loading. */
  clearHistory(): void;
  /** Sends a text to the page, as a "message" event. */
  post(text: string): void;
  run(script: string): void;
  /**
   * Returns the value of an expression in the page, as JSON. To run several statements, wrap them
   * in a function and call it. Rejects when the page can't run it, or is replaced meanwhile.
   */
  evaluate(expression: string): Promise<string>;
}

/**
 * Shows a web page. All addresses are those of the real hosts, with "https://" and without a port,
 * also when the local service answers.
 *
 *     <WebView
 *       source={{ url }}
 *       isolated
 *       onMessage={({ text }) => text === 'ready' && setReady(true)}
 *     />
 */
export declare function WebView(props: WebViewProps): ReactNode;
