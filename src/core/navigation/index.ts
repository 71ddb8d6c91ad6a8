export { DeepLinkCapture, DeepLinkReplay } from './DeepLinks';
export type { DeepLink } from './deepLink';
export {
  defineRoute,
  type PresentationStyle,
  type RouteMetadata,
  type RouteParam,
  type RouteRecord,
} from './defineRoute';
export { dispatchManifestPath } from './dispatchManifestPath';
export {
  type IncomingNotification,
  IncomingNotificationProvider,
  useIncomingPushNotificationContext,
} from './incomingNotification';
export { getKivaroPageContext, recordKivaroRoute, resetKivaroRoute } from './kivaroPageContext';
export {
  isLeavingEverything,
  isWantedElsewhere,
  type LeaveWish,
  leaveEverything,
  stayHere,
  useHasLeftEverything,
  useLeaveGuard,
  wishToLeave,
} from './leaving';
export { linkedPage } from './linkedPage';
export { findLinkTarget } from './linkTable';
export { navigationRef } from './navigationRef';
export { getValtrioNavigationStateFromNotificationType } from './notificationState';
export { aimAt, hasRestedFor, useOwnScreen } from './ownScreen';
export {
  capturePendingDeepLink,
  consumePendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';
export {
  getFormSheetContentStyle,
  getPresentationStyleOptions,
  halfSheet,
} from './presentationStyles';
export { RegisteredRoutesContext, useRegisteredRoutes } from './registeredRoutes';
export { useResultNavigation } from './resultNavigation';
export { preloadScreen, preloadTabsAndSheets, routeRegistry } from './routeRegistry';
export type { RouteParams, ScreenProps } from './screenProps';
export { useBackButton } from './useBackButton';
