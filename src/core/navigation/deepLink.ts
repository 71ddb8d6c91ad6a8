import type { LinkTarget } from './linkTable';

export interface Page {
  name: string;
  params?: object;
  state?: { routes: { name: string; params?: object }[] };
}

/**
 * The target of a link, as a navigation state. Its screens open above the current ones; if the first is the main
 * screen, they open above one of its tabs.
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
