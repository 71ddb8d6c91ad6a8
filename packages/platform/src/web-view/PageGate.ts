import type { WebViewProps } from './WebView';

/** What the app decides about the addresses that a page wants to go to. */
export class PageGate {
  #questions = 0;
  #end?: () => void;

  constructor(private readonly props: () => WebViewProps) {}

  /** Pages may only go to origins that the app has allowed, if it has named any. */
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
      // An address for another app, such as "mailto:", is asked about but is no page.
      may = isWanted && /^https?:$/.test(protocol);
      return may;
    } finally {
      this.#questions--;
      const end = this.#end;
      this.#end = undefined;
      if (!may) end?.();
    }
  }

  /** A page that is already on its way to another one has not ended, unless it has to stay. */
  end(tell: () => void) {
    if (this.#questions > 0) this.#end = tell;
    else tell();
  }
}
