import type { NewScreen } from '@ledgora/mobile-bridge';
import { StackActions, useRoute } from '@react-navigation/native';
import { useMemo } from 'react';
import { actionForScreen } from '#core/navigation';
import type { AdminNavigation } from './adminNavigation';

type Route = ReturnType<AdminNavigation['getState']>['routes'][number];
/** The web view that the bridge has moved into this screen; none for a client's first screen. */
const clientIn = ({ params }: Route) => (params as Partial<NewScreen> | undefined)?.webviewClientId;
const isModal = ({ params }: Route) => Boolean((params as Partial<NewScreen> | undefined)?.modal);

/** How the bridge opens and closes screens. */
export function useMobileBridgeNavigation(navigation: AdminNavigation) {
  const { key } = useRoute();
  return useMemo(() => {
    const own = navigation.getState().routes.find((route) => route.key === key);
    const clientId = own && clientIn(own);

    /** From this screen on; once it has gone, from the one of the same web view that is in front. */
    function pop(count: number) {
      if (count <= 0) return;
      const state = navigation.getState();
      const top = state.routes[state.index];
      const aimed = actionForScreen(key, state, StackActions.pop(count));
      if (aimed) navigation.dispatch(aimed);
      else if (top && clientId && clientIn(top) === clientId)
        navigation.dispatch(
          actionForScreen(top.key, state, StackActions.pop(count)) as typeof aimed & object,
        );
    }
    const goBack = () => pop(1);
    /** A page that still wants another screen after its own has gone gets none. */
    function push(name: 'AdminWebView' | 'AdminWebViewModal', screen: NewScreen) {
      if (actionForScreen(key, navigation.getState(), StackActions.pop()))
        navigation.push(name, { ...screen, path: '' });
    }

    return {
      pushScreen: (screen: NewScreen) => push('AdminWebView', screen),
      presentScreen: (screen: NewScreen) => push('AdminWebViewModal', screen),
      goBack,
      dismissModal: goBack,
      pop,
      /** To the first page of the modal, or, outside of one, to the page that began it all. */
      popToTop() {
        const { routes } = navigation.getState();
        const place = routes.findIndex((route) => route.key === key);
        let target = place;
        while (target > 0 && routes[target]?.name !== 'AdminWebViewModal') {
          const route = routes[target];
          if (!route || !clientId || clientIn(route) !== clientId) break;
          target--;
        }
        pop(place - target);
      },
      isFirstModalScreen() {
        const modals = navigation.getState().routes.filter(isModal);
        return modals.length === 1 && modals[0]?.key === key;
      },
    };
  }, [navigation, key]);
}
