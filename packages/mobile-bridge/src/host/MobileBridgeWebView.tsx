import { parseUrl, useSignalValue } from '@ledgora/platform';
import {
  MobileBridgeTransportableView,
  VendrixWebViewNativeModule,
} from '@ledgora/platform/web-view';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { type ReauthConfig, useReauthFlow } from '../auth/useReauthFlow';
import { SCROLL_POSITION_MESSAGE } from '../navigation/pageScripts';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeScreenHost, NewScreen } from '../types/host';
import type { DeeplinkHandler, MobileBridgeClient } from '../types/members';
import { WebViewStateHelpers } from '../types/webViewState';
import { PageScroll } from './PageScroll';
import { type KeyboardOptions, useKeyboardHeight } from './useKeyboardHeight';
import { usePageStates } from './usePageStates';
import { useRemoval } from './useRemoval';
import { useSafeAreaInjection } from './useSafeAreaInjection';

/** Screens get their focus event before their animation has ended. */
const FOCUS_DELAY = 300;

export interface MobileBridgeWebViewProps extends Omit<KeyboardOptions, 'bottomTabBarHeight'> {
  mobileBridge: MobileBridgeScreenHost;
  /** Must not change. */
  client: MobileBridgeClient;
  /** A URL, or a path in the shop; undefined for screens that the bridge has opened. */
  url?: string;
  /** The bridge passes these two to the screens that it opens. */
  onLayout?: NewScreen['onLayout'];
  beforeRemove?: NewScreen['beforeRemove'];
  modal?: boolean;
  /** Receives the page's own messages. */
  onMessage?(text: string): unknown;
  injectedJavascriptOnPageLoad?: string;
  deeplinkHandlers?: DeeplinkHandler[];
  pullToRefreshEnabled?: boolean;
  /** Loaders stay until the page has loaded, without a time limit. */
  disableLoaderTimeout?: boolean;
  opacityModalTransitionEnabled?: boolean;
  disableKeyboardOffset?: boolean;
  disableInitialLoader?: boolean;
  reauthFlowConfig?: ReauthConfig;
  lockHorizontalScroll?: boolean;
  testID?: string;
}

/**
 * Shows a client's web view in one screen of the app. A client has one view and can have many screens: the first
 * one loads its page; the bridge opens the others and moves the view to them.
 */
export function MobileBridgeWebView(props: MobileBridgeWebViewProps) {
  const { client, mobileBridge, url, onLayout, modal = false } = props;
  const { pullToRefreshEnabled = true, disableLoaderTimeout = false } = props;
  const isRoot = !onLayout;
  const [isFocused, setFocused] = useFocus();
  const page = usePageStates(client, {
    url,
    modal,
    pullToRefreshEnabled,
    disableLoaderTimeout,
    disableInitialLoader: props.disableInitialLoader ?? false,
  });
  const isAtTop = usePageMessages(client, props.onMessage);
  const start = useRootPage(props, isRoot);
  useRemoval({
    client,
    mobileBridge,
    isOpenedByBridge: !url,
    isRoot,
    beforeRemove: props.beforeRemove,
  });
  useReauthFlow(client, isRoot, props.reauthFlowConfig);
  useSafeAreaInjection({
    focused: isFocused,
    client,
    safeAreaInsets: mobileBridge.safeAreaInsets,
    modal,
    isRoot,
  });
  const keyboardHeight = useKeyboardHeight({
    ...props,
    bottomTabBarHeight: mobileBridge.bottomTabBarHeight,
  });

  const isElsewhere = useSignalValue(client.flowManager.otherSite) !== undefined;
  // Pages of other sites don't get the safe area insets.
  const covered = isFocused && isElsewhere ? mobileBridge.safeAreaInsets : undefined;

  const { error, externalAppUrl, isLoading } = page;
  const retry = () => {
    if (error?.message === 'errorTransporting') return mobileBridge.goBack;
    const canReload = WebViewStateHelpers.isRetryableError(client.state.webViewState.peek());
    return canReload ? client.reload : undefined;
  };
  const content = (
    <>
      <MobileBridgeTransportableView
        testID="mobile-bridge-container"
        style={styles.fill}
        isCovered={error !== undefined}
        onLayout={(tag) => {
          const place = { tag, mobileBridge: { ...mobileBridge, setFocused } };
          if (onLayout) onLayout(place);
          else void start(place);
        }}
      />
      {isFocused && mobileBridge.blocking && mobileBridge.blockingComponent}
      {isLoading && !error && mobileBridge.loadingComponent}
      {isFocused && page.isProgressShown && mobileBridge.progressBarComponent}
      {error && mobileBridge.errorComponent(error, retry())}
      {externalAppUrl && mobileBridge.externalAppOpenedComponent?.(externalAppUrl)}
    </>
  );
  const keyboardOffset = isFocused && !props.disableKeyboardOffset ? keyboardHeight : 0;
  const padding = {
    paddingBottom: Math.max(keyboardOffset, covered?.bottom ?? 0),
    paddingLeft: covered?.left,
    paddingRight: covered?.right,
  };
  return (
    <View style={[styles.fill, padding]} testID={props.testID}>
      {modal ? (
        content
      ) : (
        <PageScroll
          client={client}
          isLocked={props.lockHorizontalScroll}
          canScroll={isFocused && !isLoading}
          canRefresh={pullToRefreshEnabled}
          // Other sites don't tell whether they are scrolled, and then each scroll back up would be a pull.
          isAtTop={isAtTop && !isElsewhere}
          isRefreshing={page.isRefreshing}
        >
          {content}
        </PageScroll>
      )}
      {mobileBridge.debugEnabled && <View style={styles.debugFrame} />}
    </View>
  );
}

/** Whether the web view is in this screen. */
function useFocus() {
  const [isFocused, setNow] = useState(true);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  useEffect(() => {
    const waiting = timers.current;
    return () => waiting.forEach(clearTimeout);
  }, []);
  const setFocused = (value: boolean) =>
    void timers.current.add(setTimeout(() => setNow(value), FOCUS_DELAY));
  return [isFocused, setFocused] as const;
}

/** Passes on the page's messages, and returns whether it is scrolled to the top. */
function usePageMessages(client: MobileBridgeClient, onMessage?: (text: string) => unknown) {
  const [isAtTop, setAtTop] = useState(true);
  const hear = useEffectEvent((text: string) => {
    const position = readPosition(text);
    if (position === undefined) void safePromise(() => onMessage?.(text));
    else setAtTop(position);
  });
  useEffect(() => client.addOnMessageListener((text) => hear(text)), [client]);
  return isAtTop;
}

function readPosition(text: string): boolean | undefined {
  try {
    const { action, refreshControlEnabled } = JSON.parse(text) ?? {};
    return action === SCROLL_POSITION_MESSAGE ? Boolean(refreshControlEnabled) : undefined;
  } catch {
    return undefined;
  }
}

/** Only for the first screen of a client: returns the function that starts its page after the first layout. */
function useRootPage(
  {
    client,
    url,
    injectedJavascriptOnPageLoad,
    deeplinkHandlers,
    ...options
  }: MobileBridgeWebViewProps,
  isRoot: boolean,
) {
  const [isStarted, setStarted] = useState(false);
  const isStarting = useRef(false);
  const { state, flowManager } = client;
  const address = url && parseAddress(url, state.shopDomain.peek());

  useEffect(() => {
    if (!address || !isStarted) return;
    if (injectedJavascriptOnPageLoad)
      client.setInjectedJavaScriptOnPageLoad(injectedJavascriptOnPageLoad);
    void client.navigateToAdminPage(address);
  }, [address, client, injectedJavascriptOnPageLoad, isStarted]);

  useEffect(() => {
    if (!isRoot || !deeplinkHandlers) return;
    client.screenDeeplinkHandler.value = deeplinkHandlers;
    return () => {
      client.screenDeeplinkHandler.value = [];
    };
  }, [client, deeplinkHandlers, isRoot]);

  return async ({ tag, mobileBridge }: Parameters<NewScreen['onLayout']>[0]) => {
    if (isStarting.current) return;
    isStarting.current = true;
    const resolver = state.isToravelWebViewEnabled.peek() && client.urlResolver.peek();
    const resolved = address && resolver && (await safePromise(() => resolver(address)));
    const page = parseUrl(typeof resolved === 'string' ? resolved : (address ?? ''));
    if (!state.fabricSupportEnabled.peek())
      await safePromise(() => VendrixWebViewNativeModule.transport(client.id, tag));
    const { disableLoaderTimeout, opacityModalTransitionEnabled, pullToRefreshEnabled } = options;
    flowManager.initializeMobileBridgeStack(tag, page?.pathname ?? '', mobileBridge, {
      disableLoaderTimeout,
      opacityModalTransitionEnabled,
      pullToRefreshEnabled,
    });
    setStarted(true);
  };
}

const parseAddress = (url: string, shopDomain?: string) =>
  url.startsWith('http') ? url : new URL(url, `https://${shopDomain}`).href;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  debugFrame: {
    position: 'absolute',
    inset: 0,
    pointerEvents: 'none',
    borderWidth: 4,
    borderStyle: 'dashed',
    borderColor: 'rgba(0, 0, 255, 0.4)',
  } as ViewStyle,
});
