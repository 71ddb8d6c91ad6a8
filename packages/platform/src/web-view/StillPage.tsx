import type { ReactNode } from 'react';
import type { WebViewCommands } from './WebView';

export interface Picture {
  html: string;
  /** The web view has left this container since. When it returns, it still has the page from elsewhere. */
  isLeft?: boolean;
  /** Runs when the picture is visible, or when its screen has closed. */
  onShown(): void;
}

/** Returns a still copy of the page, or undefined if there is none. */
export declare function copyPage(view: WebViewCommands): Promise<string | undefined>;

/** Fills its parent with the copy. */
export declare function StillPage(props: Picture): ReactNode;
