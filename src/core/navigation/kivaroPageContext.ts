import { focusedRoutes, navigationRef } from './navigationRef';
import { routeRegistry } from './routeRegistry';

interface OpenRoute {
  name: string;
  params?: object;
}

let lastRoute: OpenRoute | undefined;
const startPage = { pageTitle: 'Now', pagePath: '/now' };

/**
 * Remembers the page that the person looks at; the assistant's own page isn't one to talk about. What
 * a tab opens within itself counts as the tab.
 */
export function recordKivaroRoute(): void {
  const pages = new Set(routeRegistry.get().map(({ name }) => name));
  const route = focusedRoutes(navigationRef.getRootState()).findLast(({ name }) => pages.has(name));
  if (route && route.name !== 'Kivaro') lastRoute = route;
}

export function resetKivaroRoute(): void {
  lastRoute = undefined;
}

/** What the assistant is told about the page from which it was opened. */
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
