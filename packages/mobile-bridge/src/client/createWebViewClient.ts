import { openWebView } from '@ledgora/platform/web-view';
import { parseUrl } from '../addresses/adminUrls';
import type {
  BaseWebViewClient,
  Extendable,
  Extension,
  LoadListener,
  RequestInterceptor,
  WebRequest,
  WebViewClient,
} from '../types/client';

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

function listeners() {
  const all = new Set<LoadListener>();
  return {
    add(listener: LoadListener) {
      all.add(listener);
      return () => void all.delete(listener);
    },
    tell: ({ url }: WebRequest) => {
      for (const listener of [...all]) listener({ url });
    },
  };
}

/** Opens a live web view, which is parked until a screen shows it. */
export function createWebViewClient(options: WebViewClientOptions): WebViewClient {
  let page = '';
  let load = 0;
  let isGone = false;
  let isLoading = false;
  let settings = Promise.resolve();
  let onMessage = (_text: string) => {};
  let requests: { id?: string; intercept: RequestInterceptor }[] = [];
  const loads: RequestInterceptor[] = [];
  const windows: RequestInterceptor[] = [];
  const started = listeners();
  const ended = listeners();
  const failed = listeners();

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
      const may = await askRequests({ url, isRedirect: isLoading }).catch(() => false);
      // Other addresses are for other apps.
      if (may && /^https?:/.test(url)) isLoading = true;
      return may;
    },
    onNewWindow: (url) => void ask(windows, { url }, () => false).catch(() => {}),
    onLoadStart({ url }) {
      page = url;
      started.tell({ url });
    },
    onLoadEnd(request) {
      isLoading = false;
      ended.tell(request);
    },
    onLoadFailed(request) {
      isLoading = false;
      page = '';
      failed.tell(request);
    },
  });

  /** A later load takes the place of one that still waits for its answers. */
  async function start(
    source: { url: string; headers?: Record<string, string> },
    agree: () => boolean | Promise<boolean>,
  ) {
    const own = ++load;
    const may = await ask(loads, { url: source.url }, agree).catch(() => false);
    await settings;
    const commands = await view.commands;
    if (!may || own !== load || isGone) return false;
    isLoading = true;
    commands.load(source);
    return true;
  }
  const command = (run: (commands: Awaited<typeof view.commands>) => void) =>
    void view.commands.then((commands) => !isGone && run(commands));

  return extendable({
    id: view.id,
    loadWithInterceptors: (source) => start(source, () => askRequests({ url: source.url })),
    loadUrl: (url) => start({ url }, () => true),
    reload() {
      isLoading = true;
      command((view) => view.reload());
    },
    goBack: (steps) => command((view) => view.goBack(steps)),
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
    pageHost: () => parseUrl(page)?.hostname,
    isLoading: () => isLoading,
    addRequestInterceptor: (intercept, id) => void requests.push({ id, intercept }),
    insertRequestInterceptor: (intercept) => void requests.unshift({ intercept }),
    removeRequestInterceptor(id) {
      requests = requests.filter((one) => one.id !== id);
    },
    addLoadRequestInterceptor: (intercept) => void loads.push(intercept),
    addCreateWindowRequestInterceptor: (intercept) => void windows.push(intercept),
    addLoadStartedListener: started.add,
    addLoadEndedListener: ended.add,
    addLoadFailedListener: failed.add,
    setDownloadRequestHandler: (onDownload) => void view.change({ onDownload }),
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
