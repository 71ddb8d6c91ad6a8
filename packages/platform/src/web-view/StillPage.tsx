import type { ReactNode } from 'react';
import type { WebViewCommands } from './WebView';

export interface Picture {
  html: string;
  /** It can be seen, or never will be. */
  onShown(): void;
}

/** A page as it looks now; nothing where that can't be had. */
export declare function copyPage(view: WebViewCommands): Promise<string | undefined>;

/** Fills its parent with such a picture. */
export declare function StillPage(props: Picture): ReactNode;
