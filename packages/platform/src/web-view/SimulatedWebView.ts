import { uuid } from '../crypto/random';
import { appText, reachableText, reachableUrl } from '../http/localHosts';
import { network } from '../http/simulatedNetwork';
import { Evaluations } from './Evaluations';
import { PageGate } from './PageGate';
import type { FromPage, PageRequest, SentForm, ToPage } from './pageProtocol';
import { messageScript, returning } from './pageScripts';
import type { WebSource, WebViewCommands, WebViewProps } from './WebView';

/** Shows the pages: a frame of the browser, or a fake page in a test. */
export interface PageFrame {
  /** Replaces the current page. */
  open(url: string, request: PageRequest, form?: SentForm): void;
  tell(message: ToPage): void;
  /** Hides the frame after a failed load, until the next page has started. */
  hide(isHidden: boolean): void;
}

interface Entry {
  /** The address as the app knows it. */
  url: string;
  html?: string;
  state?: unknown;
  /** The number of the page load that this entry belongs to. One page can add several entries. */
  page: number;
}

interface Load extends Omit<Entry, 'page'> {
  id?: string;
  headers?: Record<string, string>;
  form?: SentForm;
  /** The page's index in the history; by default it follows the current page. */
  place?: number;
  /** The current page delays this load until it is ready for it. */
  isInPreparation?: boolean;
}

const blank = 'about:blank';
/** The browser's address for pages that are given as HTML. */
const htmlPageUrl = 'https://page.localhost/';
/** In milliseconds. How long a page may take to answer. */
const answerTimeout = 300;

/** One live web view. It keeps its own history, so that the browser's back button remains the app's. */
export class SimulatedWebView implements WebViewCommands {
  props: WebViewProps = {};
  frame?: PageFrame;
  readonly #gate = new PageGate(() => this.props);
  /** The load that is in progress. */
  #load?: Load;
  readonly #entries: Entry[] = [];
  #index = -1;
  #page = 0;
  /** Whether a page is shown: false before the first one, and after a failure. */
  #hasPage = false;
  #hasEnded = false;
  #forgetsNext = false;
  readonly #evaluations = new Evaluations();

  load(source: WebSource) {
    if ('url' in source && source.url !== blank) {
      // Like a phone, it adds no history entry when the app loads the current address again.
      const isShown = source.url === this.#entries[this.#index]?.url;
      void this.#open({ ...source, place: isShown ? this.#index : undefined });
    } else void this.#open({ url: blank, html: 'html' in source ? source.html : '' });
  }

  reload = () => this.#travel(0);
  goBack = (steps = 1) => this.#travel(-steps);
  goForward = () => this.#travel(1);

  /** The browser has emptied the frame. */
  restore() {
    if (this.#load) void this.#open(this.#load);
    else this.reload();
  }

  /** Does what a phone does when it has ended the page's process to free memory. */
  endProcess() {
    this.#forgetOthers();
    this.props.onHistoryLost?.();
    this.reload();
  }

  clearHistory() {
    if (this.#load) this.#forgetsNext = true;
    else this.#forgetOthers();
  }

  post = (text: string) => this.run(messageScript(text));

  run(script: string) {
    this.frame?.tell({ type: 'run', script: reachableText(script) });
  }

  async evaluate(expression: string): Promise<string> {
    if (!this.#hasPage) throw new Error('There is no page.');
    const script = reachableText(returning(expression));
    return this.#evaluations.start((id) => this.frame?.tell({ type: 'run', id, script }));
  }

  /** Handles a message from the page, or from a frame inside it. */
  hear(message: FromPage, origin: string, isMainFrame: boolean) {
    if (!this.#hasPage && message.type !== 'started' && message.type !== 'preparing') return;
    if (message.type === 'message') {
      const isHtml = isMainFrame && this.#entries[this.#index]?.html !== undefined;
      const { text } = message;
      this.props.onMessage?.({ text, origin: isHtml ? 'null' : appText(origin), isMainFrame });
      return;
    }
    if (!isMainFrame) return;
    switch (message.type) {
      case 'preparing':
        if (this.#load) this.#load.isInPreparation = !message.isReady;
        break;
      case 'started':
        // Ignores the page of a previous load: a phone would have cancelled it.
        if (!this.#load || this.#load.id === message.id) this.#start(appText(message.url));
        break;
      case 'ended': {
        // The next load has already begun.
        if (this.#load) break;
        this.#hasEnded = true;
        const { url = '' } = this.#entries[this.#index] ?? {};
        this.#gate.end(() => this.props.onLoadEnd?.({ url, status: message.status }));
        break;
      }
      case 'leaving':
        void this.#leave(message, origin);
        break;
      case 'pressed':
        this.props.onPress?.();
        break;
      case 'newWindow':
        this.props.onNewWindow?.(appText(message.url));
        break;
      case 'download': {
        const { type, ...request } = message;
        if (request.cameForPage) this.#load = undefined;
        const { userAgent } = this.props;
        this.props.onDownload?.({ ...request, url: appText(request.url), userAgent });
        break;
      }
      case 'route':
        this.#enter({ ...message, url: appText(message.url) }, message.replaces);
        break;
      case 'travel':
        this.#travel(message.steps);
        break;
      case 'sending': {
        const tell = (isSent: boolean) =>
          this.frame?.tell({ type: 'sent', id: message.id, isSent });
        network.pass().then(
          () => tell(true),
          () => tell(false),
        );
        break;
      }
      case 'result':
        this.#evaluations.end({ ...message, json: message.json && appText(message.json) });
    }
  }

  /**
   * The frame has loaded something. If nothing answers there, it is the browser's own error page.
   * If something does, it may be the previous page, which has only now finished loading.
   */
  async frameLoaded() {
    const load = this.#load;
    if (!load || load.isInPreparation) return;
    let isFormerPage = false;
    this.evaluate('1').then(
      () => (isFormerPage = true),
      () => {},
    );
    await new Promise((resolve) => setTimeout(resolve, answerTimeout));
    if (!isFormerPage && this.#load === load) this.refuse();
  }

  /** The server can't be reached. */
  refuse() {
    if (this.#load && !this.#load.isInPreparation)
      this.#fail(this.#load, 'net::ERR_CONNECTION_REFUSED');
  }

  /** The server redirects the load in progress, before any page has started. */
  async redirect(address: string) {
    const load = this.#load;
    if (!load) return;
    const url = appText(address);
    const next: Load = { url, place: load.place };
    if (this.#gate.isForbidden(url)) return this.#fail(next, 'net::ERR_BLOCKED_BY_CLIENT');
    const may = await this.#gate.mayGo(url);
    if (this.#load !== load) return;
    this.#load = undefined;
    if (may) void this.#open(next);
  }

  async #open(load: Load) {
    this.#load = load;
    load.id = uuid();
    try {
      if (load.html === undefined) await network.pass();
    } catch {
      if (this.#load === load) this.#fail(load, 'net::ERR_INTERNET_DISCONNECTED');
      return;
    }
    if (this.#load !== load) return;
    const { pageScript = '', userAgent } = this.props;
    const { id, url, html, headers, form, state } = load;
    const request: PageRequest = {
      id,
      script: reachableText(pageScript),
      userAgent,
      headers,
      html: html && reachableText(html),
      state,
    };
    this.frame?.open(reachableUrl(html === undefined ? url : htmlPageUrl), request, form);
  }

  #fail(load: Load, reason: string) {
    this.#arrive(load.url, false);
    this.props.onLoadFailed?.({ url: load.url, reason });
  }

  #start(address: string) {
    const url = this.#load?.html === undefined ? address : blank;
    this.#arrive(url, true);
    this.props.onLoadStart?.({ url });
  }

  /** Adds the page to the history, whether it has loaded or failed. */
  #arrive(url: string, hasPage: boolean) {
    const { html, state, place } = this.#load ?? { place: this.#index };
    this.#load = undefined;
    this.#hasPage = hasPage;
    this.#hasEnded = false;
    this.#page++;
    this.#evaluations.abandon();
    if (place !== undefined) this.#index = place;
    this.#enter({ url, html, state }, place !== undefined);
    if (this.#forgetsNext) this.#forgetOthers();
    this.frame?.hide(!hasPage);
  }

  /** The page wants to go to another address. */
  async #leave({ url, replaces, form }: FromPage & { type: 'leaving' }, origin: string) {
    const page = this.#page;
    const load: Load = {
      url: appText(url),
      form,
      headers: form && { 'content-type': form.contentType, origin },
      place: replaces ? this.#index : undefined,
    };
    // A page that is replaced before it has finished loading counts as a redirect: the app's own load has failed.
    if (replaces && !this.#hasEnded && this.#gate.isForbidden(load.url))
      return this.#fail(load, 'net::ERR_BLOCKED_BY_CLIENT');
    if ((await this.#gate.mayGo(load.url)) && page === this.#page) void this.#open(load);
  }

  #travel(steps: number) {
    const place = this.#index + steps;
    const entry = this.#entries[place];
    if (!entry) return;
    if (steps === 0 || entry.page !== this.#page) {
      void this.#open({ ...entry, place });
      return;
    }
    this.#index = place;
    this.frame?.tell({ type: 'route', url: reachableUrl(entry.url), state: entry.state });
  }

  #enter({ url, html, state }: Omit<Entry, 'page'>, replaces: boolean) {
    if (!replaces) this.#entries.length = this.#index + 1;
    this.#index = replaces ? Math.max(this.#index, 0) : this.#entries.length;
    this.#entries[this.#index] = { url, html, state, page: this.#page };
  }

  #forgetOthers() {
    this.#forgetsNext = false;
    this.#entries.splice(0, this.#entries.length, ...this.#entries.slice(this.#index).slice(0, 1));
    this.#index = this.#entries.length - 1;
  }
}
