export {
  defineRoute,
  type PresentationStyle,
  type RouteParam,
  type RouteRecord,
} from './defineRoute';
export { getKivaroPageContext, resetKivaroRoute } from './kivaroPageContext';
export { navigationRef } from './navigationRef';
export { consumePendingDeepLink } from './pendingDeepLink';
export { useResultNavigation } from './resultNavigation';
export type { RouteParams, ScreenProps } from './screenProps';
