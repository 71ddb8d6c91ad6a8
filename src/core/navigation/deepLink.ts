import type { LinkTarget } from './linkTable';

export interface Page {
  name: string;
  params?: object;
  state?: { routes: { name: string; params?: object }[] };
}

/**
 * A place in the app, as a navigation state: pages that open above what is there or, where it begins
 * with the main screen, above one of its tabs.
 */
export interface DeepLink {
  index: number;
  routes: Page[];
}

export const deepLink = (...routes: Page[]): DeepLink => ({ index: routes.length - 1, routes });

export const tabPage = (name: string, params?: object): Page => ({
  name: 'Main',
  state: { routes: [{ name, params }] },
});

export const deepLinkTo = ({ route, params }: LinkTarget): DeepLink =>
  deepLink(
    route.navigationType === 'tab' ? tabPage(route.name, params) : { name: route.name, params },
  );
