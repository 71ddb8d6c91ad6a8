import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewSource } from 'react-native-webview/lib/WebViewTypes';
import { monotonicClock } from '../clock/monotonicClock';
import { uuid } from '../crypto/random';
import { Evaluations } from './Evaluations';
import { PageGate } from './PageGate';
import { messageScript, returning } from './pageScripts';
import { notedResult, phonePageScript, readPhoneMessage } from './phonePageScript';
import type { WebSource, WebViewCommands, WebViewProps } from './WebView';

/** The system tells of a failed load as if the page had ended, and only then of the failure. */
const failureDelay = 20;
/** Milliseconds in which a new page gets its script. */
const scriptDelay = 1000;

interface Load {
  /** Where the page stands, also when it has come there by itself. */
  url: string;
  count: number;
  isRunning?: boolean;
  forgetsHistory?: boolean;
  refusal?: { url: string; statusCode: number };
  /** Held back last, which the system calls the end of a load. */
  heldBack?: string;
  /** Said without the word: by a frame, or by a page before its script was there. */
  early: { text: string; origin: string; time: number }[];
  end?: ReturnType<typeof setTimeout>;
}

const originOf = (url: string) => (URL.canParse(url) ? new URL(url).origin : 'null');

export function WebView(props: WebViewProps) {
  const { ref, source, style, isolated, transparent, scrolls = true, scalesText = true } = props;
  const native = useRef<NativeWebView>(null);
  const latest = useRef(props);
  latest.current = props;
  const [word] = useState(uuid);
  const [gate] = useState(() => new PageGate(() => latest.current));
  const [evaluations] = useState(() => new Evaluations());
  const [shown, setShown] = useState<WebViewSource>();
  const [crashes, setCrashes] = useState(0);
  /** What the system doesn't say again about the present load. */
  const [load] = useState<Load>(() => ({ url: '', count: 0, early: [] }));

  const run = (script: string) => native.current?.injectJavaScript(`${script}\n;true`);
  const open = (next: WebSource) => {
    load.isRunning = true;
    if ('html' in next) return setShown(next);
    // The system ignores the address that it already shows.
    if (next.url === load.url) return native.current?.reload();
    // A base address counts for nothing here, but a new one makes the same address a new source.
    const baseUrl = String(++load.count);
    setShown({ uri: next.url, headers: next.headers, baseUrl } as WebViewSource);
  };
  const commands: WebViewCommands = {
    load: open,
    reload: () => native.current?.reload(),
    stop: () => native.current?.stopLoading(),
    goBack: (steps = 1) => run(`history.go(${-steps})`),
    goForward: () => native.current?.goForward(),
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

  const earlyWords = () =>
    load.early.filter(({ time }) => time > monotonicClock.now() - scriptDelay);

  function begin(url: string) {
    load.url = url;
    load.isRunning = false;
    evaluations.abandon();
    if (load.forgetsHistory) native.current?.clearHistory?.();
    load.forgetsHistory = false;
    props.onLoadStart?.({ url });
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
      profile={isolated ? 'isolated' : undefined}
      nestedScrollEnabled={scrolls}
      textZoom={scalesText ? undefined : 100}
      userAgent={props.userAgent}
      webviewDebuggingEnabled={props.inspectable}
      injectedJavaScriptBeforeContentLoaded={
        phonePageScript(word, scrolls) + (props.pageScript ?? '')
      }
      onMessage={({ nativeEvent: { data, url } }) => {
        const message = readPhoneMessage(word, data);
        const origin = originOf(url);
        if (typeof message !== 'object') {
          props.onMessage?.({ text: message ?? data, origin, isMainFrame: message !== undefined });
          if (message === undefined)
            load.early = [...earlyWords(), { text: data, origin, time: monotonicClock.now() }];
        } else if (message.type === 'started') {
          // No page passes for one of another origin.
          if (originOf(message.url) === origin) begin(message.url);
          const words = earlyWords().filter((one) => one.origin === origin);
          load.early = [];
          for (const { text } of words) props.onMessage?.({ text, origin, isMainFrame: true });
        } else if (message.type === 'result') evaluations.end(message);
        else props.onDownload?.(message);
      }}
      originWhitelist={['*']}
      // The system wants an answer at once: the page stays, and goes once the app has agreed.
      onShouldStartLoadWithRequest={({ url }) => {
        load.heldBack = url;
        void gate.mayGo(url).then((may) => may && open({ url }));
        return false;
      }}
      onOpenWindow={({ nativeEvent }) => props.onNewWindow?.(nativeEvent.targetUrl)}
      // It also comes when a page changes its own address, so that only the page can say what is new.
      onLoadStart={({ nativeEvent: { url } }) => {
        load.url = url;
        load.heldBack = undefined;
      }}
      onHttpError={({ nativeEvent }) => {
        load.refusal = nativeEvent;
      }}
      onLoad={({ nativeEvent: { url } }) => {
        // Once only: a file that the app has agreed to ends without having begun.
        if (url === load.heldBack) {
          load.heldBack = undefined;
          return;
        }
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
