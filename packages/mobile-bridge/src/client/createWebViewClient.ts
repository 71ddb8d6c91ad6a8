import { openWebView } from '@ledgora/platform/web-view';
import { BLANK_PAGE, parseUrl } from '../addresses/adminUrls';
import type {
  Asker,
  BaseWebViewClient,
  Extendable,
  Extension,
  LoadListener,
  RequestInterceptor,
  WebRequest,
  WebViewClient,
} from '../types/client';
import { PromiseController } from './PromiseController';

export interface WebViewClientOptions {
  applicationUserAgent: string;
  isWebViewInspectable?: () => boolean;
  /** Whether the app talks to the page with this address. */
  mayTalk(url: string): boolean;
}

async function ask(
  interceptors: readonly RequestInterceptor[],
  request: WebRequest,
  otherwise: () => boolean | Promise<boolean>,
): Promise<boolean> {
  const [first, ...others] = interceptors;
  return first ? first(request, () => ask(others, request, otherwise)) : otherwise();
}

function listeners<Load = { url: string }>() {
  const all = new Set<LoadListener<Load>>();
  return {
    add(listener: LoadListener<Load>) {
      all.add(listener);
      return () => void all.delete(listener);
    },
    tell(load: Load) {
      for (const listener of [...all]) listener(load);
    },
  };
}

/** Opens a live web view, which is parked until a screen shows it. */
export function createWebViewClient(options: WebViewClientOptions): WebViewClient {
  let page = '';
  /** How many loads the app has wanted, and which of them was agreed to last. */
  let wanted = 0;
  let latest = 0;
  let isGone = false;
  let isLoading = false;
  let settings = Promise.resolve();
  let onMessage = (_text: string) => {};
  let requests: { id?: string; intercept: RequestInterceptor }[] = [];
  const loads: RequestInterceptor[] = [];
  const windows: RequestInterceptor[] = [];
  const pressed = listeners();
  const started = listeners();
  const ended = listeners();
  const failed = listeners<Pick<WebRequest, 'url' | 'from'>>();

  /** Who asked for the load that hasn't begun yet: the server may still send it elsewhere. */
  let begunBy: Asker | undefined;
  /**
   * A stranger's page goes before the app loads another one: nobody could tell what it asks for from
   * where the server leads the load.
   */
  let emptying: PromiseController | undefined;
  /** Who asked for the document that has begun to load. Until it has ended, it may still redirect. */
  let startedBy: Asker | undefined;
  const whoStands = (): Asker => (options.mayTalk(page) ? 'page' : 'stranger');
  const askRequests = (request: WebRequest) =>
    ask(
      requests.map(({ intercept }) => intercept),
      request,
      () => true,
    );

  const view = openWebView({
    userAgent: options.applicationUserAgent,
    inspectable: options.isWebViewInspectable?.(),
    onMessage({ text, origin, isMainFrame }) {
      const isFromPage = isMainFrame && origin === parseUrl(page)?.origin;
      if (isFromPage && options.mayTalk(page)) onMessage(text);
    },
    async onNavigate(url) {
      if (emptying) return false;
      const from = begunBy ?? (startedBy === 'stranger' ? startedBy : whoStands());
      const before = latest;
      const may = await askRequests({ url, from, isRedirect: isLoading }).catch(() => false);
      // That was the end of the load, and the next wish is the page's own.
      if (!may && latest === before && whoStands() === 'page') begunBy = undefined;
      if (!may || emptying) return false;
      // Other addresses are for other apps.
      if (/^https?:/.test(url)) {
        isLoading = true;
        // From here on it is that server's to say where it leads.
        begunBy = options.mayTalk(url) ? from : 'stranger';
      }
      return true;
    },
    onPress: () => pressed.tell({ url: page }),
    onNewWindow: (url) =>
      void ask(windows, { url, from: whoStands() }, () => false).catch(() => {}),
    onLoadStart({ url }) {
      page = url === BLANK_PAGE ? '' : url;
      // One of the stranger's pages was on its way already.
      if (emptying && page) command((view) => view.load({ url: BLANK_PAGE }));
      if (!emptying) {
        startedBy = begunBy;
        begunBy = undefined;
      }
      started.tell({ url });
    },
    onLoadEnd(request) {
      if (emptying) {
        if (request.url === BLANK_PAGE) emptying.resolve();
        return;
      }
      isLoading = false;
      startedBy = undefined;
      ended.tell(request);
    },
    onLoadFailed(request) {
      page = '';
      // What has failed leaves nothing of the page before.
      if (emptying) return emptying.resolve();
      isLoading = false;
      // Nobody is known to have asked for a step back in the history.
      const from = begunBy ?? 'stranger';
      begunBy = undefined;
      failed.tell({ url: request.url, from });
    },
  });

  /** Once it is agreed to, a later load takes the place of one that still waits for its answers. */
  async function start(
    { from = 'app', ...source }: Parameters<BaseWebViewClient['loadWithInterceptors']>[0],
    agree: (request: WebRequest) => boolean | Promise<boolean>,
  ) {
    const own = ++wanted;
    const request = { url: source.url, from, isRedirect: from !== 'app' && isLoading };
    const may = await ask(loads, request, () => agree(request)).catch(() => false);
    if (!may || own < latest) return false;
    latest = own;
    isLoading = true;
    begunBy = from;
    if (page && whoStands() === 'stranger') empty();
    const isEmptied = emptying !== undefined;
    await settings;
    const commands = await view.commands;
    await emptying?.promise;
    if (own !== latest || isGone) return false;
    emptying = undefined;
    commands.load(source);
    if (isEmptied) commands.clearHistory();
    return true;
  }
  function empty() {
    if (emptying) return;
    emptying = new PromiseController();
    command((view) => view.load({ url: BLANK_PAGE }));
  }
  const command = (run: (commands: Awaited<typeof view.commands>) => void) =>
    void view.commands.then((commands) => !isGone && run(commands));

  return extendable({
    id: view.id,
    loadWithInterceptors: (source) => start(source, askRequests),
    loadUrl: (url) => start({ url }, () => true),
    reload() {
      if (emptying) return;
      isLoading = true;
      begunBy = page ? whoStands() : 'app';
      command((view) => view.reload());
    },
    goBack: (steps) => emptying || command((view) => view.goBack(steps)),
    clearHistory: () => command((view) => view.clearHistory()),
    injectJavaScript: (script) => command((view) => view.run(script)),
    async evaluateJavaScript(expression) {
      const commands = await view.commands;
      if (isGone) throw new Error('The web view has gone.');
      return commands.evaluate(expression);
    },
    setInjectedJavaScriptOnPageLoad(pageScript) {
      settings = view.change({ pageScript });
    },
    postMessage: (text) => command((view) => options.mayTalk(page) && view.post(text)),
    setMessageListener(listener) {
      onMessage = listener;
    },
    pageUrl: () => page,
    mayTalk: options.mayTalk,
    isLoading: () => isLoading,
    isLeaving: () => begunBy !== undefined,
    addRequestInterceptor: (intercept, id) => void requests.push({ id, intercept }),
    insertRequestInterceptor: (intercept) => void requests.unshift({ intercept }),
    removeRequestInterceptor(id) {
      requests = requests.filter((one) => one.id !== id);
    },
    addLoadRequestInterceptor: (intercept) => void loads.push(intercept),
    addCreateWindowRequestInterceptor: (intercept) => void windows.push(intercept),
    addPressListener: pressed.add,
    addLoadStartedListener: started.add,
    addLoadEndedListener: ended.add,
    addLoadFailedListener: failed.add,
    setDownloadRequestHandler: (handle) => void view.change({ onDownload: handle }),
    destroy() {
      isGone = true;
      view.close();
    },
  });
}

/** The extensions' own clean-up runs when any form of the client is destroyed. */
function extendable<Members extends BaseWebViewClient>(
  members: Members,
  disposers: (() => void)[] = [],
): Extendable<Members> {
  const client: Extendable<Members> = {
    ...members,
    extend<Added extends object>(extension: Extension<Extendable<Members>, Added>) {
      const { dispose, ...added } = extension.extend(client);
      if (dispose) disposers.push(dispose);
      return extendable({ ...members, ...added }, disposers);
    },
    destroy() {
      for (const dispose of disposers.splice(0).reverse()) dispose();
      members.destroy();
    },
  };
  return client;
}
