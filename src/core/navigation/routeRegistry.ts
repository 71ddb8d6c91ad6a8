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
