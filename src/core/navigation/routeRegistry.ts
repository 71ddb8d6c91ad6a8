import type { RouteRecord } from './defineRoute';

let eligible: readonly RouteRecord[] = [];

/**
 * The available routes. The root navigator stores them here, so that code which the routes import can look a
 * screen up without an import cycle.
 */
export const routeRegistry = {
  get: () => eligible,
  set(routes: readonly RouteRecord[]) {
    eligible = routes;
  },
};

/** Loads a screen's code while the user is still pressing the button that opens it. */
export const preloadScreen = (name: string): void =>
  void eligible.find((route) => route.name === name)?.component.preload?.();

/** Loads the code of the tabs and sheets ahead of time. */
export function preloadTabsAndSheets(): void {
  // In development each is bundled on request, and the first screen would wait for all of them.
  if (process.env.NODE_ENV === 'development') return;
  for (const { navigationType, component } of eligible)
    if (navigationType !== 'screen') void component.preload?.();
}
