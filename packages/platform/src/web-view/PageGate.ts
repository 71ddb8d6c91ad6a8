import type { WebViewProps } from './WebView';

/** Decides whether a page may go to an address. */
export class PageGate {
  #questions = 0;
  #end?: () => void;

  constructor(private readonly props: () => WebViewProps) {}

  /** When the app has set `allowedOrigins`, pages may only go there. */
  isForbidden(url: string): boolean {
    const { allowedOrigins } = this.props();
    if (!URL.canParse(url)) return true;
    return allowedOrigins !== undefined && !allowedOrigins.includes(new URL(url).origin);
  }

  async mayGo(url: string): Promise<boolean> {
    if (this.isForbidden(url)) return false;
    const { onNavigate } = this.props();
    const { protocol } = new URL(url);
    this.#questions++;
    let may = false;
    try {
      const isWanted = (await onNavigate?.(url)) ?? true;
      // The app is also asked about addresses for other apps, such as "mailto:", but the web view can't load them.
      may = isWanted && /^https?:$/.test(protocol);
      return may;
    } finally {
      this.#questions--;
      const end = this.#end;
      this.#end = undefined;
      if (!may) end?.();
    }
  }

  /** A page that is being left hasn't finished loading, unless the app keeps it from leaving. */
  end(tell: () => void) {
    if (this.#questions > 0) this.#end = tell;
    else tell();
  }
}
