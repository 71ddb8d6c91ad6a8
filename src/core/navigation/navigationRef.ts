import { createNavigationContainerRef, type NavigationState } from '@react-navigation/native';

/** The app's one navigation container, for code that stands outside its screens. */
export const navigationRef = createNavigationContainerRef<ReactNavigation.RootParamList>();

type AnyState =
  NavigationState | (Partial<NavigationState> & { routes: NavigationState['routes'] });

/** The routes that the person looks at, from the outermost to the innermost. */
export function focusedRoutes(state: AnyState | undefined): NavigationState['routes'] {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route, ...focusedRoutes(route.state as AnyState | undefined)] : [];
}

export const hasRouteKey = (state: AnyState | undefined, key: string): boolean =>
  !!state?.routes.some(
    (route) => route.key === key || hasRouteKey(route.state as AnyState | undefined, key),
  );
