import { signal } from '@preact/signals-core';
import { assignWithRetainRelease } from '../rpc/retain';
import type { AdminState, AdminStateMembers } from '../types/members';
import { WebViewStateHelpers } from '../types/webViewState';

const LOCALE_HEADER = 'x-vendrix-override-user-locale';

const createState = (): AdminState => ({
  shopDomain: signal(undefined),
  locale: signal(undefined),
  initialAdminUrl: signal(''),
  httpHeaders: signal(undefined),
  injectedJavaScript: signal(''),
  webViewState: signal('loading'),
  datePickerEnabled: signal(false),
  isToravelWebViewEnabled: signal(false),
  fabricSupportEnabled: signal(false),
  isInitialized: signal(false),
  toggleDevUI: signal(undefined),
  expectsInitialLoadRedirect: signal(false),
});

/** A client's settings for its shop, and the state of its web view. */
export class AdminStateExtension {
  extend(): AdminStateMembers & { dispose(): void } {
    const state = createState();
    const setToggleDevUI = (toggle: unknown) => assignWithRetainRelease(state.toggleDevUI, toggle);
    return {
      state,
      setToggleDevUI,
      initializeForAdmin({ shopDomain, locale, initialAdminUrl = '', httpHeaders, ...switches }) {
        state.shopDomain.value = shopDomain;
        state.locale.value = locale;
        state.initialAdminUrl.value = initialAdminUrl;
        state.httpHeaders.value = { ...(locale && { [LOCALE_HEADER]: locale }), ...httpHeaders };
        for (const name of [
          'datePickerEnabled',
          'isToravelWebViewEnabled',
          'fabricSupportEnabled',
        ] as const)
          state[name].value = switches[name] ?? false;
      },
      transitionToIdle() {
        if (WebViewStateHelpers.canTransitionToIdle(state.webViewState.peek()))
          state.webViewState.value = 'idle';
      },
      dispose() {
        setToggleDevUI(undefined);
        const { isInitialized, ...fresh } = createState();
        for (const name of Object.keys(fresh) as (keyof typeof fresh)[])
          state[name].value = fresh[name].peek();
      },
    };
  }
}
