export { DeepLinkReplay } from './DeepLinks';
export {
  defineRoute,
  type PresentationStyle,
  type RouteParam,
  type RouteRecord,
} from './defineRoute';
export { getKivaroPageContext, resetKivaroRoute } from './kivaroPageContext';
export { navigationRef } from './navigationRef';
export { consumePendingDeepLink } from './pendingDeepLink';
export { getFormSheetContentStyle } from './presentationStyles';
export { useRegisteredRoutes } from './registeredRoutes';
export { useResultNavigation } from './resultNavigation';
export type { RouteParams, ScreenProps } from './screenProps';
