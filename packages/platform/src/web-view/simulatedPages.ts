import { appText } from '../http/localHosts';
import { network } from '../http/simulatedNetwork';
import type { FromPage, PageRequest, ToPage } from './pageProtocol';
import { messageIn } from './pageScripts';
import type { PageFrame, SimulatedWebView } from './SimulatedWebView';

const open: PlayedPage[] = [];

/**
 * A web view's page in tests without a browser. It is requested from the servers that the test has
 * connected, if any; then the test decides what the page does.
 */
export class PlayedPage implements PageFrame {
  /** The address as the app knows it. */
  url = '';
  /** The scripts that the app has run in this page, the latest last. */
  scripts: string[] = [];
  /** Returns the page's answer when the app evaluates an expression in it. */
  evaluate: (script: string) => unknown = () => null;
  /** Receives the messages that the app sends to the page. */
  onMessage: (text: string) => void = () => {};
  /** The user has gone back to an address that the page had set itself. */
  onTravel: (url: string) => void = () => {};
  #turn = 0;

  constructor(private readonly view: SimulatedWebView) {}

  /**
   * Sends a message as `window.ReactNativeWebView.postMessage` does in the page, or in a frame of
   * another site (`from`).
   */
  post(text: string, { from }: { from?: string } = {}) {
    this.view.hear({ type: 'message', text }, from ?? new URL(this.url).origin, !from);
  }

  /** Sends any other message of a page: `page.does({ type: 'newWindow', url })`. */
  does(message: FromPage) {
    this.view.hear(message, new URL(this.url).origin, true);
  }

  /** The user presses a link. */
  follow(url: string) {
    this.does({ type: 'leaving', url, replaces: false });
  }

  endProcess() {
    this.view.endProcess();
  }

  async open(url: string, { id, headers, html }: PageRequest) {
    const turn = ++this.#turn;
    this.url = html === undefined ? appText(url) : 'about:blank';
    this.scripts = [];
    const isHere = html !== undefined || !network.answerer();
    const answer = await (isHere ? new Response() : askServers(url, headers));
    if (turn !== this.#turn) return;
    if (!answer) return this.view.refuse();
    this.does({ type: 'started', url, id });
    const target = answer.headers.get('location');
    if (target) {
      const next = new URL(target, url).href;
      this.does({ type: 'leaving', url: next, replaces: true });
    }
    this.does({ type: 'ended', status: answer.status, title: '' });
  }

  hide() {}

  tell(message: ToPage) {
    if (message.type === 'route') {
      this.url = appText(message.url);
      this.onTravel(this.url);
      return;
    }
    if (message.type === 'sent') return;
    this.scripts.push(message.script);
    const { id, script } = message;
    const said = messageIn(script);
    if (said !== undefined) this.onMessage(appText(said));
    if (id !== undefined)
      this.does({ type: 'result', id, json: JSON.stringify(this.evaluate(script)) });
  }
}

const askServers = (url: string, headers?: Record<string, string>) =>
  network
    .answerer()?.(new Request(url, { headers }))
    .catch(() => undefined);

export const webViews = {
  /** The pages whose address contains this text, the oldest first. */
  all: (part = ''): PlayedPage[] => open.filter(({ url }) => url.includes(part)),
  /** The page whose address contains this text, in the web view that was opened last. Throws if there is none. */
  page(part = ''): PlayedPage {
    const found = open.findLast(({ url }) => url.includes(part));
    if (!found) throw new Error(`No web view shows "${part}", only: ${open.map((p) => p.url)}`);
    return found;
  },
};

/** Lets the test control the pages of a view, until the returned function is called. */
export function playPages(view: SimulatedWebView): () => void {
  const page = new PlayedPage(view);
  view.frame = page;
  open.push(page);
  return () => {
    view.frame = undefined;
    open.splice(open.indexOf(page), 1);
  };
}
