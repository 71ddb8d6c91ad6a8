import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewSource } from 'react-native-webview/lib/WebViewTypes';
import { fontScale } from '../accessibility/accessibility';
import { serviceHost } from '../build/settings';
import { uuid } from '../crypto/random';
import { useDeviceValue } from '../deviceValue';
import { parseUrl } from '../parseUrl';
import { Evaluations } from './Evaluations';
import { PageGate } from './PageGate';
import { PageWords } from './PageWords';
import { messageScript, returning } from './pageScripts';
import { notedResult, phonePageScript } from './phonePageScript';
import type { WebSource, WebViewCommands, WebViewProps } from './WebView';

/** In milliseconds. The system reports a failed load first as finished, and then as failed. */
const failureDelay = 20;

/** A page's request to go to another address. */
interface NavigationRequest {
  url: string;
  answer?: boolean;
  /** The system didn't wait for the app's answer and has already opened the page. */
  hasOpened?: boolean;
  isUndone?: boolean;
}

interface Load {
  /** The page's current address, which the page itself may have changed. */
  url: string;
  count: number;
  /** The system has reported this page, but the page's own script hasn't yet. */
  announced?: string;
  isRunning?: boolean;
  /** The URL that the app has requested last. */
  requested?: string;
  forgetsHistory?: boolean;
  refusal?: { url: string; statusCode: number };
  /** The latest request. It ends when the app itself opens a page, often at the same address. */
  navigation?: NavigationRequest;
  /** The address that was blocked last. The system reports it as the end of a load. */
  blocked?: string;
  end?: ReturnType<typeof setTimeout>;
}

const originOf = (url: string) => parseUrl(url)?.origin ?? 'null';

/** `WebViewPackage.kt` lets no other site film. */
const filmingSites = ['admin', 'identity'].map((service) => `https://${serviceHost(service)}/`);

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
  const [hasFailed, setFailed] = useState(false);
  const [id] = useState(uuid);
  /** State of the current load that the system reports only once. */
  const [load] = useState<Load>(() => ({ url: '', count: 0 }));
  const textScale = useDeviceValue(fontScale);
  const mayFilm =
    shown && 'uri' in shown && filmingSites.some((site) => shown.uri.startsWith(site));

  const run = (script: string) => native.current?.injectJavaScript(`${script}\n;true`);
  const open = (next: WebSource) => {
    const isRetry = load.isRunning && 'url' in next && next.url === load.requested;
    load.isRunning = true;
    load.navigation = undefined;
    load.requested = 'url' in next ? next.url : undefined;
    if ('html' in next) return setShown(next);
    // The system ignores a source whose address is already shown.
    if (next.url === load.url) return native.current?.reload();
    // It also ignores the address that it is still waiting for. A new view keeps that address even after the app has
    // refused a redirect from there, such as to the login.
    if (isRetry && load.url) native.current?.stopLoading();
    else if (isRetry) native.current?.reload();
    // The base address has no effect here, but changing it makes the system load the same address again.
    const baseUrl = String(++load.count);
    setShown({ uri: next.url, headers: next.headers, baseUrl } as WebViewSource);
  };
  const lead = (go: () => void) => {
    load.navigation = undefined;
    go();
  };
  const commands: WebViewCommands = {
    load: open,
    reload: () => lead(() => native.current?.reload()),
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

  /**
   * Goes back from a forbidden page. The system waits only briefly for the app's answer, so the
   * page may already have opened.
   */
  function undo(navigation: NavigationRequest) {
    const { url, hasOpened, isUndone } = navigation;
    const isForbidden = gate.isForbidden(url);
    if (isForbidden && hasOpened) setShown(undefined);
    if (isUndone) return;
    navigation.isUndone = true;
    if (!isForbidden) return native.current?.goBack();
    load.isRunning = false;
    latest.current.onLoadFailed?.({ url, reason: 'The page may not go there.' });
  }
  async function answer(navigation: NavigationRequest) {
    const { url } = navigation;
    navigation.answer = await gate.mayGo(url);
    if (navigation.answer && !navigation.hasOpened) open({ url });
    // If the app has opened another page meanwhile, that one stays.
    else if (!navigation.answer && load.navigation === navigation) {
      if (navigation.hasOpened || (load.isRunning && gate.isForbidden(url))) undo(navigation);
    }
  }

  /**
   * The system also reports files that frames load. Only those of the page itself count, and the
   * response to the load in progress.
   */
  const isPagesOwn = (file: string) =>
    originOf(file) === originOf(load.url) ||
    (load.isRunning && originOf(file) === originOf(load.requested ?? ''));

  /** A new document has started. Returns false if it may not stay. */
  function begin(url: string): boolean {
    // The system also reports the empty page of a new view, and its own error page.
    if (!shown || url.startsWith('chrome-error:')) return false;
    const { navigation } = load;
    if (navigation?.url === url) {
      navigation.hasOpened = true;
      if (navigation.answer === false) {
        undo(navigation);
        return false;
      }
    }
    load.url = url;
    load.isRunning = false;
    evaluations.abandon();
    if (load.forgetsHistory) native.current?.clearHistory?.();
    load.forgetsHistory = false;
    setFailed(false);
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
      // The system's error page isn't meant for users.
      containerStyle={[style, hasFailed && { opacity: 0 }]}
      incognito={isolated}
      // Cookies and storage that no page has used yet. The host application deletes them afterwards. Clearing shared
      // ones would come too late for the next page: what it has just stored would go, too.
      profile={isolated ? `isolated-${id}-${crashes}` : undefined}
      nestedScrollEnabled={scrolls}
      // By default the system applies the text size only once, when it creates the view.
      textZoom={scalesText ? Math.round(textScale * 100) : 100}
      // Shows the camera's picture at once. Other sites can't play a sound before a touch.
      mediaPlaybackRequiresUserAction={!mayFilm}
      // The app may not read the location. Otherwise each page that wants it would make the system ask in vain, which
      // counts as leaving the app and returning to it.
      geolocationEnabled={false}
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
          // A page can't claim an address of another origin.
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
            load.blocked = said.url;
          }
          props.onDownload?.({ ...said, userAgent: props.userAgent });
        }
      }}
      originWhitelist={['*']}
      // The system needs an answer at once. So the page stays, and the app opens the address itself
      // once it has agreed.
      onShouldStartLoadWithRequest={({ url }) => {
        load.blocked = url;
        // Only frames load such URLs, for example to preview a file. The host application blocks them for the
        // page itself.
        if (/^(blob|data):/.test(url)) return true;
        load.navigation = { url };
        void answer(load.navigation);
        return false;
      }}
      onTouchStart={() => props.onPress?.()}
      onOpenWindow={({ nativeEvent }) => props.onNewWindow?.(nativeEvent.targetUrl)}
      // The system also calls this when a page changes its own address, so the page's script
      // reports new documents. A page of another site could keep the script from doing so.
      onLoadStart={({ nativeEvent: { url } }) => {
        load.blocked = undefined;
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
        // Only once: a file that the app has allowed ends without having started.
        if (url === load.blocked) {
          load.blocked = undefined;
          return;
        }
        // Another load has replaced this one. An error without a page ends before the system reports its address.
        if (load.isRunning && url !== load.url && url !== load.refusal?.url) return;
        const status = load.refusal?.url === url ? load.refusal.statusCode : 200;
        load.refusal = undefined;
        load.end = setTimeout(() => {
          // A page may keep its script from reporting that it has started.
          setFailed(false);
          gate.end(() => latest.current.onLoadEnd?.({ url, status }));
        }, failureDelay);
      }}
      onError={(event) => {
        event.preventDefault();
        clearTimeout(load.end);
        load.isRunning = false;
        // The next document at this address is a new one.
        load.announced = undefined;
        setFailed(true);
        const { url, description } = event.nativeEvent;
        load.url = url;
        props.onLoadFailed?.({ url, reason: description });
      }}
      // The system may end a page's process, and the view can't be used again. The new view opens
      // the page's last address, which may differ from the one that the app had loaded.
      onRenderProcessGone={() => {
        const { url } = load;
        if (url) setShown((last) => (last && 'uri' in last ? { ...last, uri: url } : last));
        load.url = '';
        setCrashes((count) => count + 1);
        props.onHistoryLost?.();
      }}
      renderLoading={() => <></>}
    />
  );
}
