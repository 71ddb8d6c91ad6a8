import { CACHED_WEBVIEW_PATH, createAdminUrl } from '../addresses/adminUrls';
import { NON_EMBEDDED_APPS_PATHNAME } from '../navigation/NavigationExtension';
import { retain } from '../rpc/retain';
import { MobileBridgeErrorEvent, MobileBridgeStandardEvent } from '../types/events';
import type { LaunchCamera, PageApi } from '../types/members';
import type {
  CallContext,
  ContextualSaveBar,
  Modal,
  ModalNavigation,
  PageLocation,
  PageNavigation,
  TitleBar,
} from '../types/page';
import { handleModalNavigationUpdate, handleModalUpdate } from './handleModalUpdate';
import type { PageApiClient } from './MobileBridgeExtension';

const VERSION = 3.3;

const errorEvents: Partial<Record<number, keyof typeof MobileBridgeErrorEvent>> = {
  404: 'ERROR_PAGE_SHOWN_NOT_FOUND',
  500: 'ERROR_PAGE_SHOWN_SERVER_ERROR',
};

interface ErrorPage {
  httpStatus?: number;
  pathname?: string;
}

const texts = [
  'title',
  'subtitle',
  'titleAccessibilityLabel',
  'titleAccessibilityHint',
  'startIconUrl',
  'pathname',
  'search',
  'hash',
];

/** Drops fields that should be strings and aren't: a screen would crash on them. */
function withTexts<Said extends object | null>(said: Said): Said {
  const isFit = ([name, value]: [string, unknown]) =>
    !texts.includes(name) || typeof value === 'string';
  return said && (Object.fromEntries(Object.entries(said).filter(isFit)) as Said);
}
const asLocation = <Said extends PageLocation>(said: Said): Said => ({
  ...{ pathname: '', search: '', hash: '' },
  ...withTexts(said),
});

/** The functions that pages call in the app. The names are part of the protocol. */
export function createPageApi(client: PageApiClient): PageApi {
  const { state, flowManager } = client;
  const { screenManager } = flowManager;
  /** Retains the functions in a value that is used after its call has ended. */
  const held = <T>(value: T): T => {
    retain(value);
    return value;
  };
  const adminUrl = (path = '') => createAdminUrl(path, state.shopDomain.peek())?.href;

  async function interceptNavigation(said: PageNavigation) {
    const navigation = asLocation(said);
    const may = await flowManager.interceptNavigation(navigation);
    const { pathname, search, hash, historyAction } = navigation;
    const url = adminUrl(pathname + search + hash);
    if (!may || !url || historyAction !== 'PUSH' || !client.isLeaving()) return may;
    // Another document is already loading and would replace this page. Only a new load stops it.
    void client.loadUrlExtension(url, 'page');
    return false;
  }

  function onNavigationComplete({
    target,
    timeToUsable,
  }: {
    target: string;
    timeToUsable: number;
  }) {
    const url = adminUrl(target);
    if (!url) return;
    const originUrl = adminUrl(screenManager.mobileBridgeStack?.peek(2)?.pathname) ?? '';
    client.analytics.peek()?.trackEvent({
      type: MobileBridgeStandardEvent.NAVIGATION_COMPLETE,
      distribution: timeToUsable,
      payload: { url, originUrl },
    });
  }

  function errorPageShown({ httpStatus, pathname }: ErrorPage) {
    const url = adminUrl(pathname);
    if (pathname && NON_EMBEDDED_APPS_PATHNAME.test(pathname)) {
      state.webViewState.value = { type: 'externalAppLaunched', url: url ?? pathname };
      return;
    }
    const event = errorEvents[httpStatus ?? 0] ?? 'ERROR_PAGE_SHOWN_UNKNOWN';
    if (url)
      client.analytics
        .peek()
        ?.trackEvent({ type: MobileBridgeErrorEvent[event], payload: { url } });
    const status = httpStatus ?? 500;
    state.webViewState.value = {
      type: 'error',
      retryable: status >= 500 && status <= 599,
      source: 'http',
      reason:
        (httpStatus === undefined ? 'http status unknown' : `http ${httpStatus}`) +
        (pathname ? ` at ${pathname}` : ''),
    };
  }

  return {
    version: VERSION,
    downloadFile: (first: unknown, second: unknown) => screenManager.downloadFile(first, second),
    setTitleBar(titleBar: TitleBar, { pathname }: CallContext) {
      screenManager.setTitleBar({ pathname, titleBar: withTexts(held(titleBar)) });
      return true;
    },
    keyboard: { focusActiveElement() {} },
    setContextualSaveBar(bar: ContextualSaveBar | null, { pathname, modalId }: CallContext) {
      const contextualSaveBar = held(bar) ?? undefined;
      screenManager.setContextualSaveBar({ pathname, contextualSaveBar, modalId });
    },
    setModal: (modal: Modal | null, context: CallContext) =>
      handleModalUpdate(withTexts(held(modal)), context, client),
    onNavigationComplete,
    interceptNavigation,
    errorPageShown,
    onPageLoad(said: PageLocation) {
      const page = asLocation(said);
      if (!page.pathname.endsWith(CACHED_WEBVIEW_PATH)) flowManager.onPageLoad(page);
    },
    canPresent: (first: unknown, second: unknown) =>
      client.stableScreens.canPresent.peek()?.(first, second) ?? {
        canSafelyPresent: false,
        canDangerouslyPresent: false,
      },
    present: (first: unknown, second: unknown, third: unknown) =>
      client.stableScreens.present.peek()?.(first, held(second), third) ?? {
        result: false,
        message: 'Not implemented',
      },
    modalNavigation: {
      supported: () => true,
      set: (navigation: ModalNavigation) =>
        handleModalNavigationUpdate(held(navigation), client, client.analytics.peek()?.trackEvent),
    },
    setBlocking(isBlocking: boolean) {
      if (!isBlocking || state.webViewState.peek() === 'idle')
        screenManager.setBlocking(isBlocking);
    },
    datePicker: {
      supported: state.datePickerEnabled.peek(),
      set: (datePicker: unknown) =>
        screenManager.mobileBridgeStack?.peek()?.mobileBridge.setDatePicker?.(held(datePicker)),
    },
    camera: {
      supported: client.isCameraSupported.peek(),
      launch: ((options) => client.launchCamera(options)) satisfies LaunchCamera,
    },
    log() {},
    setKivaro: (kivaro: unknown) => client.setKivaro(kivaro),
    setKivaroCommandManager: (manager: unknown) => client.setKivaroCommandManager(manager),
    setDirty: (dirty: boolean, { pathname }: CallContext) =>
      screenManager.setDirty({ pathname, dirty }),
    triggerHapticFeedback: (kind: unknown) => screenManager.triggerHapticFeedback(kind),
    kivaroLaunch: (value: unknown) => client.kivaroLaunch.peek()?.(value),
    setToggleDevUI: (toggle: unknown) => client.setToggleDevUI(toggle),
  };
}
