import { createNavigationContainerRef, type NavigationState } from '@react-navigation/native';

/** The app's one navigation container, for code outside its screens. */
export const navigationRef = createNavigationContainerRef<ReactNavigation.RootParamList>();

/**
 * Runs at once, or as soon as there is a navigator: there is none until the phone's language has loaded, nor after
 * a crash.
 */
export function whenNavigatorReady(run: () => void): void {
  if (navigationRef.isReady()) {
    run();
    return;
  }
  const end = navigationRef.addListener('state', () => {
    if (!navigationRef.isReady()) return;
    end();
    run();
  });
}

type AnyState =
  NavigationState | (Partial<NavigationState> & { routes: NavigationState['routes'] });

/** The focused routes, from the outermost navigator to the innermost. */
export function focusedRoutes(state: AnyState | undefined): NavigationState['routes'] {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route, ...focusedRoutes(route.state as AnyState | undefined)] : [];
}

export const hasRouteKey = (state: AnyState | undefined, key: string): boolean =>
  !!state?.routes.some(
    (route) => route.key === key || hasRouteKey(route.state as AnyState | undefined, key),
  );

/** Calls back when a screen or tab is opened, not when one closes or is replaced; returns the unsubscriber. */
export function onPageOpened(listener: () => void): () => void {
  const look = () => {
    const state = navigationRef.getRootState();
    return { pages: state?.routes.length ?? 0, shown: focusedRoutes(state).map(({ key }) => key) };
  };
  let before = look();
  return navigationRef.addListener('state', () => {
    const now = look();
    const hasOtherTab =
      now.shown[0] === before.shown[0] &&
      now.shown.length === before.shown.length &&
      now.shown.at(-1) !== before.shown.at(-1);
    const isOpened = now.pages > before.pages || hasOtherTab;
    before = now;
    if (isOpened) listener();
  });
}
