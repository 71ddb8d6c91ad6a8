import { onceSeenFor } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { scrollPositionScript } from '../navigation/pageScripts';
import { safePromise } from '../rpc/safePromise';
import { MobileBridgeErrorEvent } from '../types/events';
import type { MobileBridgeClient } from '../types/members';
import { type WebViewState, WebViewStateHelpers } from '../types/webViewState';

const LOADER_TIMEOUT = 5000;
const PROGRESS_DELAY = 400;

interface PageStateOptions {
  url?: string;
  modal: boolean;
  pullToRefreshEnabled: boolean;
  disableLoaderTimeout: boolean;
  disableInitialLoader: boolean;
}

/** "errorTransporting", or "error" for all others. */
function errorKind(state: WebViewState) {
  if (state === 'errorTransporting') return state;
  return WebViewStateHelpers.isError(state) ? state.type : undefined;
}

/** Chooses what a screen shows over its page: loading, an error or nothing. */
export function usePageStates(client: MobileBridgeClient, options: PageStateOptions) {
  const { modal, disableLoaderTimeout } = options;
  const { webViewState } = client.state;
  const [isLoading, setLoading] = useState(!options.disableInitialLoader);
  const [isProgressShown, setProgressShown] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);
  const [error, setError] = useState<Error>();
  const [externalAppUrl, setExternalAppUrl] = useState<string>();
  const reportedKind = useRef<string | undefined>(errorKind(webViewState.peek()));
  const progressTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  function showError(kind: string, state: WebViewState) {
    const { reason, retryable, source } = WebViewStateHelpers.isError(state)
      ? state
      : { reason: undefined, retryable: false, source: undefined };
    setError(new Error(reason || kind));
    // The page itself shows the server's error.
    if (source === 'http' || kind === reportedKind.current) return;
    reportedKind.current = kind;
    client.analytics.peek()?.trackEvent({
      type: MobileBridgeErrorEvent.WEBVIEW_RENDER_ERROR,
      payload: {
        url: client.state.initialAdminUrl.peek() || options.url,
        errorOrigin: kind,
        metadata: { retryable: String(retryable), ...(reason && { message: reason }) },
      },
    });
  }

  function rest() {
    setProgressShown(false);
    clearTimeout(progressTimer.current);
    progressTimer.current = undefined;
    setLoading(false);
    if (options.pullToRefreshEnabled)
      void safePromise(() => client.evaluateJavaScript(scrollPositionScript));
    client.flowManager.screenManager.removeSnapshot();
  }

  const onState = useEffectEvent((state: WebViewState) => {
    if (!modal && client.flowManager.screenManager.modal()) return;
    const kind = errorKind(state);
    if (kind) {
      setRefreshing(false);
      return showError(kind, state);
    }
    reportedKind.current = undefined;
    if (WebViewStateHelpers.isExternalAppLaunched(state)) return setExternalAppUrl(state.url);
    if (state !== 'refreshing' && state !== 'loading') {
      setError(undefined);
      setExternalAppUrl(undefined);
    }
    if (state === 'popping' && !modal)
      progressTimer.current ??= setTimeout(() => setProgressShown(true), PROGRESS_DELAY);
    if (state === 'idle') rest();
    setRefreshing(state === 'refreshing');
  });
  useEffect(() => webViewState.subscribe((state) => onState(state)), [webViewState]);
  useEffect(() => () => clearTimeout(progressTimer.current), []);

  useTimeout(() => setLoading(false), isLoading && !disableLoaderTimeout);
  useTimeout(() => setProgressShown(false), isProgressShown && !disableLoaderTimeout);
  return { isLoading, isProgressShown, isRefreshing, error, externalAppUrl };
}

function useTimeout(act: () => void, isRunning: boolean) {
  const end = useEffectEvent(act);
  useEffect(() => (isRunning ? onceSeenFor(LOADER_TIMEOUT, () => end()) : undefined), [isRunning]);
}
