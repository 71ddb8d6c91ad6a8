export {
  type IncomingNotification,
  IncomingNotificationProvider,
  useIncomingPushNotificationContext,
} from './incomingNotification';
export { getValtrioNavigationStateFromNotificationType } from './notificationState';
export { useRegisterDevice } from './useRegisterDevice';
