import { parseUrl } from '../parseUrl';
import {
  type FromPage,
  isUntrusted,
  type PageRequest,
  requestField,
  requestPath,
  type SentForm,
  type ToPage,
} from './pageProtocol';
import type { PageFrame, SimulatedWebView } from './SimulatedWebView';

/** A frame of the browser as a web view, with the script that the local service puts into its pages. */
export class BrowserFrame implements PageFrame {
  /** The hosts whose cookies and storage an isolated view has emptied. */
  readonly #emptied = new Set<string>();
  #latest?: string;
  /** Cancels the request of `#followAnswer` when another page loads. */
  #question?: AbortController;

  constructor(
    private readonly element: HTMLIFrameElement,
    private readonly view: SimulatedWebView,
  ) {
    view.frame = this;
    element.addEventListener('load', this.#onLoad);
    window.addEventListener('message', this.#onMessage);
  }

  close() {
    this.view.frame = undefined;
    this.#question?.abort();
    this.element.removeEventListener('load', this.#onLoad);
    window.removeEventListener('message', this.#onMessage);
  }

  async open(url: string, request: PageRequest, form?: SentForm) {
    const { id } = request;
    this.#latest = id;
    this.#question?.abort();
    const body = new FormData();
    body.append('request', JSON.stringify(request));
    if (form) body.append('form', form.body);
    const answer = await fetch(requestPath + id, { method: 'PUT', body }).catch(() => undefined);
    if (this.#latest !== id) return;
    if (!answer?.ok) return this.view.refuse();
    const address = new URL(url);
    address.search += `${address.search && '&'}${requestField}=${id}`;
    // Without these, the page can't open windows or navigate the app itself.
    const more = isUntrusted(address) ? '' : 'allow-modals allow-downloads';
    this.element.sandbox.value = `allow-scripts allow-same-origin allow-forms ${more}`;
    // Not `src`: it would add the page to the browser's history.
    this.element.contentWindow?.location.replace(this.#emptyFirst(address));
    await this.#followAnswer(url, requestPath + id);
  }

  /**
   * Asks the server whether it sent a file or a redirect instead of a page, since the browser doesn't report that.
   */
  async #followAnswer(url: string, question: string) {
    this.#question = new AbortController();
    const { signal } = this.#question;
    const answer = await fetch(question, { signal })
      .then((answer) => (answer.status === 200 ? answer.json() : undefined))
      .catch(() => undefined);
    if (!answer || signal.aborted) return;
    if (answer.redirect) await this.view.redirect(answer.redirect);
    else this.view.hear({ type: 'download', url, cameForPage: true, ...answer }, '', true);
  }

  tell(message: ToPage) {
    this.element.contentWindow?.postMessage({ webView: message }, '*');
  }

  hide(isHidden: boolean) {
    this.element.style.visibility = isHidden ? 'hidden' : '';
  }

  /** The first time that an isolated view visits a host, a page in between clears the host's cookies and storage. */
  #emptyFirst({ origin, href }: URL): string {
    if (!this.element.hasAttribute('credentialless') || this.#emptied.has(origin)) return href;
    this.#emptied.add(origin);
    return `${origin}${requestPath}empty?to=${encodeURIComponent(href)}`;
  }

  /** Browsers without `moveBefore`, such as Safari, empty a frame when it moves to another parent. */
  readonly #onLoad = () => {
    if (this.#latest && isBlank(this.element)) this.view.restore();
    else void this.view.frameLoaded();
  };

  readonly #onMessage = ({ data, source, origin }: MessageEvent) => {
    const page = this.element.contentWindow;
    const message: FromPage | undefined = data?.webView;
    if (!message || !page || !isWithin(source as Window | null, page)) return;
    // A page can't claim an address of another origin.
    const isAddress = message.type === 'started' || message.type === 'route';
    if (isAddress && parseUrl(message.url)?.origin !== origin) return;
    // A press in a frame counts as one in the pages around it, too.
    if (message.type === 'pressed' && navigator.userActivation?.isActive === false) return;
    if (message.type === 'pull' && source === page) {
      const turn = { deltaY: -message.by, bubbles: true, cancelable: true };
      this.element.dispatchEvent(new WheelEvent('wheel', turn));
      return;
    }
    const isTitled = message.type === 'ended' || message.type === 'titled';
    if (isTitled && source === page) this.element.title = message.title;
    // Only the server knows whether a file was sent instead of a page. Otherwise an untrusted page
    // could cancel the next load.
    if (message.type === 'download') message.cameForPage = undefined;
    this.view.hear(message, origin, source === page);
  };
}

function isBlank({ contentWindow }: HTMLIFrameElement) {
  try {
    return contentWindow?.location.href === 'about:blank';
  } catch {
    // A page of another origin.
    return false;
  }
}

function isWithin(frame: Window | null, page: Window) {
  // A frame that has just been removed has no parent any more.
  for (let window = frame; window; window = window.parent) {
    if (window === page) return true;
    if (window === window.parent) return false;
  }
  return false;
}
