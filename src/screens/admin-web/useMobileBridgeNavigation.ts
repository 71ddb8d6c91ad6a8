import type { NewScreen } from '@ledgora/mobile-bridge';
import { StackActions, useRoute } from '@react-navigation/native';
import { useMemo } from 'react';
import { actionForScreen } from '#core/navigation';
import type { AdminNavigation } from './adminNavigation';

type Route = ReturnType<AdminNavigation['getState']>['routes'][number];
/**
 * The id of the web view that the bridge has moved into this screen; undefined for the first screen
 * of a client.
 */
const clientIn = ({ params }: Route) => (params as Partial<NewScreen> | undefined)?.webviewClientId;
const isModal = ({ params }: Route) => Boolean((params as Partial<NewScreen> | undefined)?.modal);

/** Lets the bridge open and close screens. */
export function useMobileBridgeNavigation(navigation: AdminNavigation) {
  const { key } = useRoute();
  return useMemo(() => {
    const own = navigation.getState().routes.find((route) => route.key === key);
    const clientId = own && clientIn(own);

    /**
     * Closes screens from this one on. If this one has gone, it starts at the top screen, provided
     * that has the same web view.
     */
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
    /** Does nothing if the page's own screen has been closed. */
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
      /**
       * Back to the first page of the modal, or, outside a modal, to the first page of the same web
       * view.
       */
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
