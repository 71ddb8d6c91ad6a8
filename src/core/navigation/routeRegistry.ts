import type { RouteRecord } from './defineRoute';

let eligible: readonly RouteRecord[] = [];

/**
 * The routes that exist now. The root navigator keeps them here, so that code which the routes
 * themselves import can look a page up.
 */
export const routeRegistry = {
  get: () => eligible,
  set(routes: readonly RouteRecord[]) {
    eligible = routes;
  },
};

/** Fetches a page's code, because a finger lies on what opens it. */
export const preloadScreen = (name: string): void =>
  void eligible.find((route) => route.name === name)?.component.preload?.();

/** Fetches what opens without warning: the tabs, and the sheets above them. */
export function preloadTabsAndSheets(): void {
  // While somebody develops, each is bundled when it is fetched, and what they open would wait for all.
  if (process.env.NODE_ENV === 'development') return;
  for (const { navigationType, component } of eligible)
    if (navigationType !== 'screen') void component.preload?.();
}
