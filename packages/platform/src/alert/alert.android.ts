import { Alert as NativeAlert } from 'react-native';
import type { Alert } from './alert';

export const alert: Alert = (title, message, buttons) =>
  NativeAlert.alert(title, message, buttons && [...buttons], { cancelable: false });
