import { signal } from '@preact/signals-core';
import type { BaseWebViewClient, Extendable, Requester } from '../types/client';
import type { AdminStateMembers, AdminWebviewMembers } from '../types/members';
import * as scripts from './pageScripts';

const DEBUG_HEADERS = [
  'Vendrix-Force-Canary',
  'Vendrix-Web-Manifest',
  'X-Vendrix-Web-Staging',
  'Vendrix-Web-Use-Local-Assets',
];

function bridgeScripts(headers: Record<string, string>): string[] {
  const debug = Object.entries(headers).filter(([name]) => DEBUG_HEADERS.includes(name));
  const localAssets = headers['Vendrix-Web-Use-Local-Assets'];
  return [
    scripts.navBridgeScript,
    scripts.preventZoomGestureScript,
    ...(debug.length > 0 ? [scripts.httpHeaderInjectionScript(Object.fromEntries(debug))] : []),
    ...(localAssets === 'true' || localAssets === 'false'
      ? [scripts.localAssetsCookieScript(localAssets === 'true')]
      : []),
  ];
}

type Client = Extendable<BaseWebViewClient & AdminStateMembers>;
type Members = AdminWebviewMembers &
  Pick<BaseWebViewClient, 'setInjectedJavaScriptOnPageLoad' | 'reload'>;

/** Loads admin pages with their headers and scripts, and passes their messages to the listeners. */
export class AdminWebviewExtension {
  extend(client: Client): Members & { dispose(): void } {
    const { state } = client;
    const presentUrl: AdminWebviewMembers['presentUrl'] = signal(undefined);
    let listeners: ((text: string) => void)[] = [];

    function setInjectedJavaScriptOnPageLoad(script: string) {
      state.injectedJavaScript.value = script;
      client.setInjectedJavaScriptOnPageLoad(
        [...bridgeScripts(state.httpHeaders.peek() ?? {}), script].join(';\n'),
      );
    }
    setInjectedJavaScriptOnPageLoad('');

    async function loadUrlExtension(url: string, from?: Requester) {
      // The headers may have changed since the last page.
      setInjectedJavaScriptOnPageLoad(state.injectedJavaScript.peek());
      state.webViewState.value = 'loading';
      return client.loadWithInterceptors({ url, headers: state.httpHeaders.peek(), from });
    }
    async function loadUrlWithoutHistory(url: string, from?: Requester) {
      if (await loadUrlExtension(url, from)) client.clearHistory();
    }

    return {
      setInjectedJavaScriptOnPageLoad,
      loadUrlExtension,
      loadUrlWithoutHistory,
      presentUrl,
      async loadPresentPage(from) {
        const url = presentUrl.peek()?.();
        if (url) await loadUrlExtension(url, from);
        else await loadUrlWithoutHistory(state.initialAdminUrl.peek(), from);
      },
      onMessage(text) {
        for (const listener of [...listeners]) listener(text);
      },
      addOnMessageListener(listener) {
        listeners.push(listener);
        return () => {
          listeners = listeners.filter((one) => one !== listener);
        };
      },
      reload() {
        state.webViewState.value = 'refreshing';
        client.reload();
      },
      hasUnsavedChanges: () =>
        client.evaluateJavaScript(scripts.hasUnsavedChangesScript).then(
          (answer) => answer === 'true',
          () => false,
        ),
      dispose() {
        state.webViewState.value = 'loading';
      },
    };
  }
}
