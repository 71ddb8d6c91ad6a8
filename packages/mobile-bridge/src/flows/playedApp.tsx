import { deviceSimulator } from '@ledgora/platform';
import { MobileBridgeTransportableView, WebViewsProvider } from '@ledgora/platform/web-view';
import { render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Portal } from 'react-native-teleport';
import { createMobileBridgeWebView } from '../manager/createMobileBridgeWebView';
import { safePromise } from '../rpc/safePromise';
import type { MobileBridgeEvent } from '../types/events';
import type { HeaderLeft, HeaderRight, MobileBridgeHost, NewScreen } from '../types/host';

const shopDomain = 'harbor.shops.ledgora.localhost';
export const store = 'https://admin.ledgora.localhost/store/harbor';
const pathOf = (route: string) => new URL(`${store}${route}`);

interface PlayedScreen {
  id: number;
  given?: NewScreen;
  host: MobileBridgeHost;
  /** The visible header. */
  title?: string;
  left?: HeaderLeft;
  right?: HeaderRight;
  isBlocked?: boolean;
  isClosing?: boolean;
  hasLostFile?: boolean;
  tag?: number;
}

/** Not reset between tests, so that a late layout can't match a screen of the next one. */
let lastId = 0;

/** Simulates the app's screens and one web view, whose page acts as the admin's router. Paths omit the store. */
export async function playApp(route = '/home') {
  const events: MobileBridgeEvent[] = [];
  let screens: PlayedScreen[] = [];
  let draw = (_screens: PlayedScreen[]) => {};
  /** Set this to leave new screens without a layout, as a slow phone does. */
  const phone = { isSlow: false, answersAlert: 'discard' as 'discard' | 'keep', alerts: 0 };
  /** Set this for pages that have no router, and never say that they are there. */
  const scripts = { areBroken: false };

  const change = (next: PlayedScreen[]) => {
    screens = next;
    draw(next);
  };
  /** The app holds each removal until the bridge knows of it, the last screen first. */
  async function remove(count: number) {
    const open = screens.slice(1).filter((one) => !one.isClosing);
    const going = count > 0 ? open.slice(-count) : [];
    for (const one of going) one.isClosing = true;
    // As `useRemoval` does: the bridge learns of it only after the call that closes the screen.
    for (const { given } of [...going].reverse())
      await safePromise(async () => given?.beforeRemove());
    change(screens.filter((one) => !going.includes(one)));
  }
  const later = (run: () => unknown) => void setTimeout(run);

  async function layOut(one: PlayedScreen) {
    (await screen.findByTestId(`screen ${one.id}`)).props.onLayout({});
  }
  function open(given?: NewScreen) {
    const one: PlayedScreen = { id: ++lastId, given, host: {} as MobileBridgeHost };
    const openAbove = (next: NewScreen) => {
      if (screens.includes(one)) open(next);
    };
    one.host = {
      goBack: () => void remove(1),
      dismissModal: () => void remove(1),
      popToTop: () => {
        if (!screens.includes(one)) return;
        const first = screens.findLastIndex(
          ({ given }) => given?.modal && given.path === undefined,
        );
        void remove(screens.length - 1 - Math.max(first, 0));
      },
      pop: (count) => void remove(count),
      pushScreen: openAbove,
      presentScreen: openAbove,
      isFirstModalScreen: () => false,
      setHeaderTitle: (title) => void (one.title = title),
      setHeaderLeft: (item) => void (one.left = item),
      setHeaderRight: (item) => void (one.right = item),
      showHeader() {},
      setDirty() {},
      setBlocking: (isBlocked) => void (one.isBlocked = isBlocked),
      showDownloadFailure: () => void (one.hasLostFile = true),
      showUnsavedChangesAlert({ onDiscard, onKeepEditing }) {
        phone.alerts++;
        if (phone.answersAlert === 'discard') onDiscard();
        else onKeepEditing();
      },
      triggerHapticFeedback() {},
    };
    change([...screens, one]);
    // Ignored once the test has ended.
    if (!phone.isSlow) later(() => layOut(one).catch(() => {}));
  }

  function Screens() {
    const [shown, setShown] = useState(screens);
    draw = setShown;
    return shown.map((one) => (
      <MobileBridgeTransportableView
        key={one.id}
        testID={`screen ${one.id}`}
        onLayout={(tag) => {
          one.tag = tag;
          if (one.given) one.given.onLayout({ tag, mobileBridge: one.host });
          else
            client.flowManager.initializeMobileBridgeStack(
              tag,
              pathOf(route).pathname,
              one.host,
              {},
            );
        }}
      />
    ));
  }

  await render(
    <WebViewsProvider>
      <Screens />
    </WebViewsProvider>,
  );
  // Everything happens in its own time here, as on a phone.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const client = createMobileBridgeWebView(
    () => 'Ledgora',
    () => false,
  );
  client.initializeForAdmin({ shopDomain, fabricSupportEnabled: true });
  client.analytics.peek()?.addEventListener((event) => events.push(event));
  const page = await waitFor(() => deviceSimulator.webViews.page());

  const tell = (url: string) => {
    if (scripts.areBroken) return;
    const { pathname, search, hash } = new URL(url);
    client.flowManager.onPageLoad({ pathname, search, hash });
  };
  /** How often the document was loaded again, which loses unsaved input. */
  let loads = 0;
  client.addLoadEndedListener(({ url }) => {
    loads++;
    tell(url);
  });
  const show = (url: string, replaces: boolean) => {
    page.url = url;
    page.does({ type: 'route', url, state: null, replaces });
    tell(url);
  };
  /** The page's router asks before it goes anywhere. */
  async function go(url: URL, historyAction: string) {
    const { pathname, search, hash } = url;
    const navigation = { pathname, search, hash, historyAction };
    const may = await client.flowManager.interceptNavigation(navigation);
    if (may) show(url.href, historyAction === 'REPLACE');
    return may;
  }
  let travels = 0;
  page.onTravel = (url) => {
    travels++;
    later(() => tell(url));
  };
  page.evaluate = (script) => {
    const router = {
      replaceRoute: (path: string, replaces: boolean) =>
        later(() => go(new URL(path, store), replaces ? 'REPLACE' : 'PUSH')),
    };
    const names = { location: new URL(page.url), document: { readyState: 'complete' } };
    const window = { __navBridge: router, scrollTo() {} };
    if (!script.includes('__navBridge')) return null;
    if (scripts.areBroken) return false;
    return new Function('window', 'location', 'document', script)(
      window,
      names.location,
      names.document,
    );
  };

  open();
  await waitFor(() => screens[0]?.tag ?? Promise.reject(new Error('No layout yet')));
  await client.navigateToAdminPage(pathOf(route).href);
  await waitFor(() => {
    if (client.state.webViewState.peek() !== 'idle') throw new Error('The page is not there yet');
  });

  return {
    client,
    page,
    phone,
    scripts,
    events,
    types: () => events.map(({ type }) => type),
    loads: () => loads,
    /** How often the page went back. */
    travels: () => travels,
    screens: () => screens,
    layOut: (one: PlayedScreen) => layOut(one),
    remove: (count = 1) => remove(count),
    /** The page reports its path, without having asked before. */
    arrive: (route: string) => show(pathOf(route).href, true),
    /** Presses a link. */
    go: (route: string, historyAction = 'PUSH') => go(pathOf(route), historyAction),
    /** The number of screens, the loaded page, and whether the last screen shows it. */
    sight: () => {
      const { hostName } = screen.UNSAFE_getByType(Portal).props;
      const shownIn = screens.findIndex(({ tag }) => hostName === `web-view-${tag}`);
      return [screens.length, page.url.slice(store.length), shownIn === screens.length - 1];
    },
  };
}
