import { createEvent, parseUrl } from '@ledgora/platform';
import { openWebView } from '@ledgora/platform/web-view';
import { BLANK_PAGE } from '../addresses/adminUrls';
import { isOwnIdentityPage } from '../auth/loginUrls';
import type {
  BaseWebViewClient,
  Extendable,
  Extension,
  FileLoad,
  Requester,
  RequestInterceptor,
  WebRequest,
  WebViewClient,
} from '../types/client';
import { PromiseController } from './PromiseController';

export interface WebViewClientOptions {
  applicationUserAgent: string;
  isWebViewInspectable?: () => boolean;
  /** Whether a page with this address may talk to the app. */
  isTrusted(url: string): boolean;
}

async function ask(
  interceptors: readonly RequestInterceptor[],
  request: WebRequest,
  otherwise: () => boolean | Promise<boolean>,
): Promise<boolean> {
  const [first, ...others] = interceptors;
  return first ? first(request, () => ask(others, request, otherwise)) : otherwise();
}

/** Creates a live web view, which is hidden until a screen shows it. */
export function createWebViewClient(options: WebViewClientOptions): WebViewClient {
  let page = '';
  /** The number of loads that the app has requested, and of the last one that was allowed. */
  let wanted = 0;
  let latest = 0;
  let isGone = false;
  let isLoading = false;
  let settings = Promise.resolve();
  let onMessage = (_text: string) => {};
  let requests: { id?: string; intercept: RequestInterceptor }[] = [];
  const loads: RequestInterceptor[] = [];
  const windows: RequestInterceptor[] = [];
  const pressed = createEvent<{ url: string }>();
  const started = createEvent<{ url: string }>();
  const ended = createEvent<{ url: string }>();
  const filed = createEvent<FileLoad>();
  const historyLost = createEvent<void>();
  const failed = createEvent<Pick<WebRequest, 'url' | 'from'>>();

  /** Who requested the load that hasn't begun yet. The server may still redirect it. */
  let begunBy: Requester | undefined;
  /** The URLs of that load: the requested one, and those that the server has redirected it to. */
  let route: string[] = [];
  const follow = (url: string) => {
    route = isLoading ? [...route, url] : [url];
  };
  /**
   * An untrusted page is replaced by a blank one before the app loads another. Otherwise its own requests
   * couldn't be told from redirects of the app's load.
   */
  let emptying: PromiseController | undefined;
  /** Who requested the document that is loading. Until that has ended, it may still redirect. */
  let startedBy: Requester | undefined;
  const currentRequester = (): Requester => (options.isTrusted(page) ? 'page' : 'untrusted');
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
      if (isFromPage && options.isTrusted(page)) onMessage(text);
    },
    async onNavigate(url) {
      if (emptying) return false;
      const from = begunBy ?? (startedBy === 'untrusted' ? startedBy : currentRequester());
      const before = latest;
      follow(url);
      const may = await askRequests({ url, from, isRedirect: isLoading }).catch(() => false);
      // The load has ended here, so the next request is the page's own.
      if (!may && latest === before && currentRequester() === 'page') begunBy = undefined;
      if (!may || emptying) return false;
      // Other schemes are for other apps.
      if (/^https?:/.test(url)) {
        isLoading = true;
        // From here on that server decides where it redirects.
        begunBy = options.isTrusted(url) ? from : 'untrusted';
      }
      return true;
    },
    onPress: () => pressed.emit({ url: page }),
    onNewWindow: (url) =>
      void ask(windows, { url, from: currentRequester() }, () => false).catch(() => {}),
    onLoadStart({ url }) {
      page = url === BLANK_PAGE ? '' : url;
      // The untrusted page had already begun another load.
      if (emptying && page) command((view) => view.load({ url: BLANK_PAGE }));
      if (!emptying) {
        startedBy = begunBy;
        begunBy = undefined;
      }
      started.emit({ url });
    },
    onLoadEnd(request) {
      if (emptying) {
        if (request.url === BLANK_PAGE) emptying.resolve();
        return;
      }
      isLoading = false;
      startedBy = undefined;
      ended.emit(request);
    },
    onLoadFailed(request) {
      page = '';
      // After a failed load the previous page is gone.
      if (emptying) return emptying.resolve();
      isLoading = false;
      // It isn't known who has requested a step back in the history.
      const from = begunBy ?? 'untrusted';
      begunBy = undefined;
      failed.emit({ url: request.url, from });
    },
    onHistoryLost: () => historyLost.emit(),
  });

  /** Once a newer load is allowed, it replaces one whose interceptors haven't answered yet. */
  async function start(
    { from = 'app', ...source }: Parameters<BaseWebViewClient['loadWithInterceptors']>[0],
    agree: (request: WebRequest) => boolean | Promise<boolean>,
  ) {
    const own = ++wanted;
    const request = { url: source.url, from, isRedirect: from !== 'app' && isLoading };
    const may = await ask(loads, request, () => agree(request)).catch(() => false);
    if (!may || own < latest) return false;
    latest = own;
    follow(source.url);
    isLoading = true;
    begunBy = from;
    if (page && currentRequester() === 'untrusted') empty();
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
      begunBy = page ? currentRequester() : 'app';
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
    postMessage: (text) => command((view) => options.isTrusted(page) && view.post(text)),
    setMessageListener(listener) {
      onMessage = listener;
    },
    pageUrl: () => page,
    isTrusted: options.isTrusted,
    isLoading: () => isLoading,
    isLeaving: () => begunBy !== undefined,
    addRequestInterceptor: (intercept, id) => void requests.push({ id, intercept }),
    insertRequestInterceptor: (intercept) => void requests.unshift({ intercept }),
    removeRequestInterceptor(id) {
      requests = requests.filter((one) => one.id !== id);
    },
    addLoadRequestInterceptor: (intercept) => void loads.push(intercept),
    addCreateWindowRequestInterceptor: (intercept) => void windows.push(intercept),
    addPressListener: pressed.subscribe,
    addLoadStartedListener: started.subscribe,
    addLoadEndedListener: ended.subscribe,
    addLoadFailedListener: failed.subscribe,
    setDownloadRequestHandler: (handle) =>
      void view.change({
        onDownload(request) {
          // Any page could report this.
          const isOurs = options.isTrusted(page) || isOwnIdentityPage(page);
          if (request.cameForPage && isOurs && isLoading) {
            isLoading = false;
            begunBy = undefined;
            filed.emit({ urls: route });
          }
          handle?.(request);
        },
      }),
    addFileListener: filed.subscribe,
    addHistoryLostListener: historyLost.subscribe,
    destroy() {
      isGone = true;
      view.close();
    },
  });
}

/** Destroying the client, with whichever extensions, disposes all of them. */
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
