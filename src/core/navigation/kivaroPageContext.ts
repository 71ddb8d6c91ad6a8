import { focusedRoutes, navigationRef } from './navigationRef';
import { routeRegistry } from './routeRegistry';

interface OpenRoute {
  name: string;
  params?: object;
}

let lastRoute: OpenRoute | undefined;
const startPage = { pageTitle: 'Now', pagePath: '/now' };

/**
 * Remembers the screen that the user looks at, unless it is the assistant's own. Screens inside a tab count as the
 * tab.
 */
export function recordKivaroRoute(): void {
  const pages = new Set(routeRegistry.get().map(({ name }) => name));
  const route = focusedRoutes(navigationRef.getRootState()).findLast(({ name }) => pages.has(name));
  if (route && route.name !== 'Kivaro') lastRoute = route;
}

export function resetKivaroRoute(): void {
  lastRoute = undefined;
}

/** The page from which the assistant was opened, as the assistant's context. */
export function getKivaroPageContext(): { pageTitle: string; pagePath: string } {
  const record = routeRegistry.get().find(({ name }) => name === lastRoute?.name);
  if (!record?.path) return startPage;
  const params = (lastRoute?.params ?? {}) as Record<string, unknown>;
  const segments = record.path.split('/').map((segment) => {
    if (!segment.startsWith(':')) return segment;
    const value = params[segment.slice(1)];
    return typeof value === 'string' || typeof value === 'number'
      ? encodeURIComponent(value)
      : undefined;
  });
  if (segments.includes(undefined)) return startPage;
  return { pageTitle: record.title.en, pagePath: `/${segments.join('/')}` };
}
