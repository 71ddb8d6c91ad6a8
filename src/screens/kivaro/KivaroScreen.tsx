import {
  type MobileBridgeClient,
  PAGE_LOAD_TIMEOUT_MS,
  WebViewStateHelpers,
} from '@ledgora/mobile-bridge';
import { keyboard, linking, useSignalValue } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTimeLimit } from '#components/time-limit';
import { useRootBusinessPublicUuid } from '#core/business';
import { useOwnScreen } from '#core/navigation';
import { ADMIN_WEB_HOST } from '#core/settings';
import { AdminWebView, FullPageLoader, getKivaroState, useWebViewClient } from '#screens/admin-web';
import {
  dismissScript,
  keyboardScript,
  pageLoadScript,
  safeAreaScript,
  viewportScript,
} from './pageScripts';
import { useAssistant } from './useAssistant';
import { useKivaroAnimatedKeyboardHeight } from './useKivaroAnimatedKeyboardHeight';

/** The assistant's chat, on a page that stays loaded between visits. */
export function KivaroScreen() {
  const businessUuid = useRootBusinessPublicUuid();
  const client = useWebViewClient(getKivaroState().clientId, true);
  const chat = useAssistant(client);
  const { close } = useOwnScreen();
  const { width, height } = useWindowDimensions();
  const { top, left, right, bottom } = useSafeAreaInsets();

  // The preloaded page doesn't have the script yet.
  useEffect(() => client?.injectJavaScript(pageLoadScript), [client]);
  useKivaroAnimatedKeyboardHeight((keyboardHeight) =>
    client?.injectJavaScript(keyboardScript(keyboardHeight, height)),
  );
  useEffect(() => {
    if (chat) client?.injectJavaScript(safeAreaScript({ top, left, right }));
  }, [client, chat, top, left, right]);
  // The keyboard may have been open when the user last left the page.
  const sendKeyboardHeight = useEffectEvent(() =>
    client?.injectJavaScript(keyboardScript(keyboard.height.get(), height)),
  );
  useEffect(() => {
    if (chat) sendKeyboardHeight();
  }, [chat]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page needs a new layout for each of them
  useEffect(() => {
    if (chat) client?.injectJavaScript(viewportScript(height));
  }, [client, chat, height, width, bottom]);

  const actions: Record<string, () => unknown> = {
    'kivaro-open-settings': () => linking.openSettings().catch(() => {}),
    'kivaro-close': close,
    'kivaro-dismiss-request': () => client?.injectJavaScript(dismissScript),
  };

  return (
    <>
      {client && businessUuid && (
        <AdminWebView
          url={`https://${ADMIN_WEB_HOST}/banking/${businessUuid}/kivaro`}
          webviewClientId={client.id}
          injectedJavascriptOnPageLoad={pageLoadScript}
          onMessage={(text) => {
            const action = readAction(text);
            if (action && Object.hasOwn(actions, action)) actions[action]?.();
          }}
          pullToRefreshEnabled={false}
          disableInitialLoader
          disableKeyboardOffset
          disableMobileBridgeHeader
        />
      )}
      {!chat && (client ? <ChatLoader key={client.id} client={client} /> : <FullPageLoader />)}
    </>
  );
}

/**
 * Covers the page until it has loaded. After a failure the page's own error is visible, with its
 * retry button.
 */
function ChatLoader({ client }: { client: MobileBridgeClient }) {
  const hasFailed = WebViewStateHelpers.isError(useSignalValue(client.state.webViewState));
  useTimeLimit(!hasFailed, PAGE_LOAD_TIMEOUT_MS, () => client.flowManager.giveUp());
  return hasFailed ? null : <FullPageLoader />;
}

/** Returns undefined for messages that aren't meant for this screen. */
function readAction(text: string): string | undefined {
  try {
    const { action } = JSON.parse(text).detail;
    return typeof action === 'string' ? action : undefined;
  } catch {
    return undefined;
  }
}
