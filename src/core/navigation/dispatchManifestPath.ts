import { Observability } from '@ledgora/observability';
import { CommonActions, type NavigationAction } from '@react-navigation/native';
import { findLinkTarget, type LinkTarget } from './linkTable';
import { routeRegistry } from './routeRegistry';

interface Dispatcher {
  dispatch(action: NavigationAction): void;
}

/** Where businesses are chosen instead of stores, their sheet answers the link to the other. */
const getStateFromPath = (path: string): LinkTarget | undefined => {
  const routes = routeRegistry.get();
  const target = findLinkTarget(path, routes);
  const businesses = routes.find(({ name }) => name === 'SwitchProfileSheet');
  return target?.route.name === 'SwitchDestinationSheet' && businesses
    ? { ...target, route: businesses }
    : target;
};

/** Tabs lie inside the main screen; everything else opens above what is there. */
const getActionFromState = ({ route, params }: LinkTarget): NavigationAction =>
  route.navigationType === 'tab'
    ? CommonActions.navigate('Main', { screen: route.name, params })
    : CommonActions.navigate(route.name, params);

/** Opens the page that a path of the app names; tells whether it did. */
export function dispatchManifestPath(path: string, navigation: Dispatcher, tag: string): boolean {
  const target = getStateFromPath(path);
  if (!target) {
    Observability.logger.warn({
      tags: [tag, 'getStateFromPath'],
      message: 'No page for this path',
    });
    return false;
  }
  try {
    navigation.dispatch(getActionFromState(target));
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
