import { Observability } from '@ledgora/observability';
import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native';
import { type DeepLink, deepLinkTo, type Page } from './deepLink';
import { findLinkTarget } from './linkTable';
import { navigationRef } from './navigationRef';
import { routeRegistry } from './routeRegistry';

interface Dispatcher {
  dispatch(action: NavigationAction): void;
}

/** Opens the screen with this path; returns whether there is one. */
export function dispatchManifestPath(path: string, navigation: Dispatcher, tag: string): boolean {
  const target = findLinkTarget(path, routeRegistry.get());
  if (target) return openDeepLink(deepLinkTo(target), navigation, tag);
  Observability.logger.warn({
    tags: [tag, 'getStateFromPath'],
    message: 'No page for this path',
  });
  return false;
}

/** Opens those screens of a deep link that exist here; returns whether there were any. */
export function openDeepLink(link: DeepLink, navigation: Dispatcher, tag: string): boolean {
  const action = actionTo(link, navigationRef.getRootState());
  if (!action) {
    Observability.logger.warn({
      tags: [tag, 'getActionFromState'],
      message: 'This page does not exist here',
    });
    return false;
  }
  try {
    navigation.dispatch(action);
    return true;
  } catch (error) {
    Observability.logger.error({
      tags: [tag, 'dispatch'],
      message: 'Failed to open a page by its path',
      error,
    });
    return false;
  }
}

/** Both sheets for switching share one link: the profile sheet opens where it exists. */
const replacedBy: Record<string, string> = { SwitchDestinationSheet: 'SwitchProfileSheet' };

/** The page, if it exists for this phone and this business. */
function findPage(page: Page): Page | undefined {
  const exists = (name: string) => routeRegistry.get().some((route) => route.name === name);
  const [name] = [replacedBy[page.name] ?? page.name, page.name].filter(exists);
  return name ? { ...page, name } : undefined;
}

/**
 * The action that opens a deep link; undefined if none of its pages exists here. The main screen keeps its state:
 * only the screens above it close.
 */
function actionTo(
  { routes }: DeepLink,
  root: NavigationState | undefined,
): NavigationAction | undefined {
  const pages = routes.flatMap((page) => findPage(page) ?? []);
  const [first, ...others] = pages;
  if (!first) return undefined;
  if (first.name !== 'Main') return CommonActions.navigate(first.name, first.params);

  const main = root?.routes.find(({ name }) => name === 'Main');
  const [tab] = first.state?.routes ?? [];
  const kept = { ...main, name: 'Main', params: tab && { screen: tab.name, params: tab.params } };
  return {
    ...CommonActions.reset({ index: others.length, routes: [kept, ...others] } as never),
    target: root?.key,
  };
}
