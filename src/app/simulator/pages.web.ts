import { buildSettings } from '@ledgora/platform';
import { navigationRef, routeRegistry } from '#core/navigation';

const pages = {
  /** The names of all pages that the user may open now. */
  names: () => routeRegistry.get().map(({ name }) => name),
  /** Opens a page by name: `pages.open('CardDetails', { cardId: '8841207' })`. */
  open: (name: string, params?: object) => navigationRef.navigate(name as 'Main', params as never),
  current: () => navigationRef.getCurrentRoute()?.name,
};
export type Pages = typeof pages;

/** For the browser's console, and for tests that visit every page. */
export function offerPages() {
  if (buildSettings.flavour !== 'release') Object.assign(globalThis, { pages });
}
