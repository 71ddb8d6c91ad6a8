export { DeepLinkCapture, DeepLinkReplay } from './DeepLinks';
export type { DeepLink } from './deepLink';
export {
  defineRoute,
  type PresentationStyle,
  type RouteMetadata,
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
  cancelPendingNavigation,
  isNavigationPending,
  isResettingNavigation,
  type LeaveRequest,
  requestToLeave,
  resetNavigation,
  useLeaveGuard,
  useSwitchGuard,
  useWasNavigationReset,
} from './leaving';
export { navigationRef } from './navigationRef';
export { getValtrioNavigationStateFromNotificationType } from './notificationState';
export { actionForScreen, isLeaving, useOwnScreen } from './ownScreen';
export {
  capturePendingDeepLink,
  consumePendingDeepLink,
  PENDING_DEEP_LINK_TTL_MS,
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
