import { Alert as NativeAlert } from 'react-native';
import { openOwnWindow } from '../app-state/ownWindows';
import type { Alert } from './alert';

export const alert: Alert = (title, message, buttons) => {
  const closed = openOwnWindow();
  const shown = buttons?.length ? buttons : [{ text: 'OK' }];
  NativeAlert.alert(
    title,
    message,
    shown.map(({ onPress, ...button }) => ({
      ...button,
      onPress() {
        closed();
        onPress?.();
      },
    })),
    // Called when another alert replaces this one without a press.
    { cancelable: false, onDismiss: closed },
  );
};
