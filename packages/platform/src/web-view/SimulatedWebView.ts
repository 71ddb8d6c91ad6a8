import { uuid } from '../crypto/random';
import { appText, reachableText, reachableUrl } from '../http/localHosts';
import { network } from '../http/simulatedNetwork';
import { Evaluations } from './Evaluations';
import { PageGate } from './PageGate';
import type { FromPage, PageRequest, SentForm, ToPage } from './pageProtocol';
import { messageScript, returning } from './pageScripts';
import type { WebSource, WebViewCommands, WebViewProps } from './WebView';

/** What shows the pages: a frame of the browser, or a test that plays them. */
export interface PageFrame {
  /** Puts a page in the place of the present one. */
  open(url: string, request: PageRequest, form?: SentForm): void;
  tell(message: ToPage): void;
  /** Shows nothing in place of a page that never came, until the next one is there. */
  hide(isHidden: boolean): void;
}

interface Entry {
  /** The address as the app knows it. */
  url: string;
  html?: string;
  state?: unknown;
  /** Which of the pages that were opened one after another it belongs to. */
  page: number;
}

interface Load extends Omit<Entry, 'page'> {
  id?: string;
  headers?: Record<string, string>;
  form?: SentForm;
  /** Where in the history the page comes to stand; behind the present one by default. */
  place?: number;
  /** The page waits until the one on screen lets it come. */
  isInPreparation?: boolean;
}

const blank = 'about:blank';
/** Where a page stands in the browser that has no address. */
const nowhere = 'https://page.localhost/';
/** Milliseconds in which a page that stands answers. */
const patience = 300;

/** One live web view. It keeps the history itself, so that the browser's own stays the app's. */
export class SimulatedWebView implements WebViewCommands {
  props: WebViewProps = {};
  frame?: PageFrame;
  readonly #gate = new PageGate(() => this.props);
  /** The load that no page has answered yet. */
  #load?: Load;
  readonly #entries: Entry[] = [];
  #index = -1;
  #page = 0;
  /** False before the first page, and after a failure. */
  #isStanding = false;
  #hasEnded = false;
  #forgetsNext = false;
  readonly #evaluations = new Evaluations();

  load(source: WebSource) {
    if ('url' in source && source.url !== blank) {
      // A phone loads the address that it shows already in its place.
      const isShown = source.url === this.#entries[this.#index]?.url;
      void this.#open({ ...source, place: isShown ? this.#index : undefined });
    } else void this.#open({ url: blank, html: 'html' in source ? source.html : '' });
  }

  reload = () => this.#travel(0);
  goBack = (steps = 1) => this.#travel(-steps);
  goForward = () => this.#travel(1);

  /** The frame has lost its page. */
  restore() {
    if (this.#load) void this.#open(this.#load);
    else this.reload();
  }

  stop() {
    this.#load = undefined;
    this.run('stop()');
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
    if (!this.#isStanding) throw new Error('There is no page.');
    const script = reachableText(returning(expression));
    return this.#evaluations.start((id) => this.frame?.tell({ type: 'run', id, script }));
  }

  /** What a page, or a frame inside it, tells. */
  hear(message: FromPage, origin: string, isMainFrame: boolean) {
    if (!this.#isStanding && message.type !== 'started' && message.type !== 'preparing') return;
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
        // The page before may have been on its way still. A phone stops that one.
        if (!this.#load || this.#load.id === message.id) this.#start(appText(message.url));
        break;
      case 'ended': {
        // The next page is on its way already.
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
        this.props.onDownload?.({ ...request, url: appText(request.url) });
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
   * The frame shows something new. If nobody speaks there it is the browser's own error page; but it
   * may also be the page before, which has ended only now.
   */
  async frameLoaded() {
    const load = this.#load;
    if (!load || load.isInPreparation) return;
    let isFormerPage = false;
    this.evaluate('1').then(
      () => (isFormerPage = true),
      () => {},
    );
    await new Promise((resolve) => setTimeout(resolve, patience));
    if (!isFormerPage && this.#load === load) this.refuse();
  }

  /** There is no answer to the present load. */
  refuse() {
    if (this.#load && !this.#load.isInPreparation)
      this.#fail(this.#load, 'net::ERR_CONNECTION_REFUSED');
  }

  /** The server redirects the present load, which starts no page. */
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
    this.frame?.open(reachableUrl(html === undefined ? url : nowhere), request, form);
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

  /** Whatever has come of a load takes its place in the history. */
  #arrive(url: string, isStanding: boolean) {
    const { html, state, place } = this.#load ?? { place: this.#index };
    this.#load = undefined;
    this.#isStanding = isStanding;
    this.#hasEnded = false;
    this.#page++;
    this.#evaluations.abandon();
    if (place !== undefined) this.#index = place;
    this.#enter({ url, html, state }, place !== undefined);
    if (this.#forgetsNext) this.#forgetOthers();
    this.frame?.hide(!isStanding);
  }

  /** The page wants to go elsewhere. */
  async #leave({ url, replaces, form }: FromPage & { type: 'leaving' }, origin: string) {
    const page = this.#page;
    const load: Load = {
      url: appText(url),
      form,
      headers: form && { 'content-type': form.contentType, origin },
      place: replaces ? this.#index : undefined,
    };
    // The server leads there, and no page comes of what the app has loaded.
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
