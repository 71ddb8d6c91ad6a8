import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewSource } from 'react-native-webview/lib/WebViewTypes';
import { fontScale } from '../accessibility/accessibility';
import { uuid } from '../crypto/random';
import { useDeviceValue } from '../deviceValue';
import { Evaluations } from './Evaluations';
import { PageGate } from './PageGate';
import { PageWords } from './PageWords';
import { messageScript, returning } from './pageScripts';
import { notedResult, phonePageScript } from './phonePageScript';
import type { WebSource, WebViewCommands, WebViewProps } from './WebView';

/** The system tells of a failed load as if the page had ended, and only then of the failure. */
const failureDelay = 20;

/** Where a page wants to go. */
interface Wish {
  url: string;
  answer?: boolean;
  /** The system has let the page go before the app could answer. */
  isThere?: boolean;
  isTurnedBack?: boolean;
}

interface Load {
  /** Where the page stands, also when it has come there by itself. */
  url: string;
  count: number;
  /** The system has told that this page is there, and the page itself hasn't yet. */
  announced?: string;
  isRunning?: boolean;
  /** The URL that the app has requested last. */
  requested?: string;
  forgetsHistory?: boolean;
  refusal?: { url: string; statusCode: number };
  /** The latest one, for as long as the app itself leads nowhere: it often opens the same address. */
  wish?: Wish;
  /** The address that was held back last, which the system calls the end of a load. */
  heldBack?: string;
  end?: ReturnType<typeof setTimeout>;
}

const originOf = (url: string) => (URL.canParse(url) ? new URL(url).origin : 'null');

export function WebView(props: WebViewProps) {
  const { ref, source, style, isolated, transparent, scrolls = true, scalesText = true } = props;
  const native = useRef<NativeWebView>(null);
  const latest = useRef(props);
  latest.current = props;
  const [nextWord, setNextWord] = useState(uuid);
  const [words] = useState(() => new PageWords(nextWord, setNextWord));
  const [gate] = useState(() => new PageGate(() => latest.current));
  const [evaluations] = useState(() => new Evaluations());
  const [shown, setShown] = useState<WebViewSource>();
  const [crashes, setCrashes] = useState(0);
  const [id] = useState(uuid);
  /** What the system doesn't say again about the present load. */
  const [load] = useState<Load>(() => ({ url: '', count: 0 }));
  const textScale = useDeviceValue(fontScale);

  const run = (script: string) => native.current?.injectJavaScript(`${script}\n;true`);
  const open = (next: WebSource) => {
    load.isRunning = true;
    load.wish = undefined;
    load.requested = 'url' in next ? next.url : undefined;
    if ('html' in next) return setShown(next);
    // The system ignores the address that it already shows.
    if (next.url === load.url) return native.current?.reload();
    // A base address counts for nothing here, but a new one makes the same address a new source.
    const baseUrl = String(++load.count);
    setShown({ uri: next.url, headers: next.headers, baseUrl } as WebViewSource);
  };
  const lead = (go: () => void) => {
    load.wish = undefined;
    go();
  };
  const commands: WebViewCommands = {
    load: open,
    reload: () => lead(() => native.current?.reload()),
    stop: () => native.current?.stopLoading(),
    goBack: (steps = 1) => lead(() => run(`history.go(${-steps})`)),
    goForward: () => lead(() => native.current?.goForward()),
    clearHistory() {
      load.forgetsHistory = load.isRunning;
      native.current?.clearHistory?.();
    },
    post: (text) => run(messageScript(text)),
    run,
    evaluate: (expression) =>
      evaluations.start((id) => run(notedResult(id, returning(expression)))),
  };
  useImperativeHandle(ref, () => commands);

  /** The system waits for an answer no longer than a moment: the page may have gone already. */
  function turnBack(wish: Wish) {
    const { url, isThere, isTurnedBack } = wish;
    const isForbidden = gate.isForbidden(url);
    if (isForbidden && isThere) setShown(undefined);
    if (isTurnedBack) return;
    wish.isTurnedBack = true;
    if (!isForbidden) return native.current?.goBack();
    load.isRunning = false;
    latest.current.onLoadFailed?.({ url, reason: 'The page may not go there.' });
  }
  async function answer(wish: Wish) {
    const { url } = wish;
    wish.answer = await gate.mayGo(url);
    if (wish.answer && !wish.isThere) open({ url });
    // Where the app's own load leads, no other page can stand in for it.
    else if (!wish.answer && load.wish === wish) {
      if (wish.isThere || (load.isRunning && gate.isForbidden(url))) turnBack(wish);
    }
  }

  /**
   * The system also reports files that frames load. Those of other sites don't count: only the page's own, and the
   * response to the load in progress.
   */
  const isPagesOwn = (file: string) =>
    originOf(file) === originOf(load.url) ||
    (load.isRunning && originOf(file) === originOf(load.requested ?? ''));

  /** Another document is there. Gives false if it may not stay. */
  function begin(url: string): boolean {
    // The system fills an empty view, too.
    if (!shown) return false;
    const { wish } = load;
    if (wish?.url === url) {
      wish.isThere = true;
      if (wish.answer === false) {
        turnBack(wish);
        return false;
      }
    }
    load.url = url;
    load.isRunning = false;
    evaluations.abandon();
    if (load.forgetsHistory) native.current?.clearHistory?.();
    load.forgetsHistory = false;
    props.onLoadStart?.({ url });
    return true;
  }

  const loadSource = useEffectEvent(() => source && open(source));
  const address = JSON.stringify(source);
  useEffect(() => {
    if (address) loadSource();
  }, [address]);

  return (
    <NativeWebView
      key={crashes}
      ref={native}
      source={shown}
      style={transparent && { backgroundColor: 'transparent' }}
      containerStyle={style}
      incognito={isolated}
      // Cookies and storage that no page has used yet. The host application deletes them afterwards. Clearing shared
      // ones would come too late for the next page: what it has just stored would go, too.
      profile={isolated ? `isolated-${id}-${crashes}` : undefined}
      nestedScrollEnabled={scrolls}
      // By default the system applies the text size only once, when it creates the view.
      textZoom={scalesText ? Math.round(textScale * 100) : 100}
      userAgent={props.userAgent}
      webviewDebuggingEnabled={props.inspectable}
      injectedJavaScriptBeforeContentLoaded={
        phonePageScript(nextWord, scrolls) + (props.pageScript ?? '')
      }
      onMessage={({ nativeEvent: { data, url } }) => {
        const origin = originOf(url);
        const { said, isFromPage } = words.read(data, origin);
        if (typeof said === 'string')
          props.onMessage?.({ text: said, origin, isMainFrame: isFromPage });
        else if (said.type === 'started') {
          const isKnown = said.url === load.announced;
          load.announced = undefined;
          // No page passes for one of another origin.
          if (originOf(said.url) !== origin || !(isKnown || begin(said.url))) return;
          for (const text of words.start(data, origin))
            props.onMessage?.({ text, origin, isMainFrame: true });
        } else if (!isFromPage || origin !== originOf(load.url)) return;
        else if (said.type === 'result') evaluations.end(said);
        else {
          if (said.cameForPage) {
            if (!isPagesOwn(said.url)) return;
            // Otherwise a frame has loaded the file, and the page around it goes on.
            said.cameForPage = load.isRunning ?? false;
            load.isRunning = false;
            // The system may still report the end of this load.
            load.heldBack = said.url;
          }
          props.onDownload?.(said);
        }
      }}
      originWhitelist={['*']}
      // The system wants an answer at once: the page stays, and goes once the app has agreed.
      onShouldStartLoadWithRequest={({ url }) => {
        load.heldBack = url;
        // Only frames load such URLs, for example to preview a file. The host application blocks them for the
        // page itself.
        if (/^(blob|data):/.test(url)) return true;
        load.wish = { url };
        void answer(load.wish);
        return false;
      }}
      onTouchStart={() => props.onPress?.()}
      onOpenWindow={({ nativeEvent }) => props.onNewWindow?.(nativeEvent.targetUrl)}
      // It also comes when a page changes its own address, so that only the page can say what is new;
      // but the page of another site could keep our script from saying so.
      onLoadStart={({ nativeEvent: { url } }) => {
        load.heldBack = undefined;
        if (originOf(url) === originOf(load.url)) load.url = url;
        else if (begin(url)) {
          load.announced = url;
          words.expectSilence();
        }
      }}
      onHttpError={({ nativeEvent }) => {
        load.refusal = nativeEvent;
      }}
      onLoad={({ nativeEvent: { url } }) => {
        if (!shown) return;
        // Once only: a file that the app has agreed to ends without having begun.
        if (url === load.heldBack) {
          load.heldBack = undefined;
          return;
        }
        // Another load has replaced this one.
        if (load.isRunning && url !== load.url) return;
        const status = load.refusal?.url === url ? load.refusal.statusCode : 200;
        load.refusal = undefined;
        load.end = setTimeout(
          () => gate.end(() => latest.current.onLoadEnd?.({ url, status })),
          failureDelay,
        );
      }}
      onError={(event) => {
        event.preventDefault();
        clearTimeout(load.end);
        load.isRunning = false;
        const { url, description } = event.nativeEvent;
        load.url = url;
        props.onLoadFailed?.({ url, reason: description });
      }}
      // The system may take a page's process away; the view can't be used again. The next one goes on
      // where the page was, which may be far from the address that was loaded.
      onRenderProcessGone={() => {
        const { url } = load;
        if (url) setShown((last) => (last && 'uri' in last ? { ...last, uri: url } : last));
        load.url = '';
        setCrashes((count) => count + 1);
      }}
      renderLoading={() => <></>}
    />
  );
}
