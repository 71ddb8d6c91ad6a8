import { Keyboard as NativeKeyboard } from 'react-native';
import type { Keyboard } from './keyboard';

export const keyboard: Keyboard = {
  height: {
    get: () => NativeKeyboard.metrics()?.height ?? 0,
    subscribe(listener) {
      const subscriptions = [
        NativeKeyboard.addListener('keyboardDidShow', (event) =>
          listener(event.endCoordinates.height),
        ),
        NativeKeyboard.addListener('keyboardDidHide', () => listener(0)),
      ];
      return () => subscriptions.forEach((subscription) => void subscription.remove());
    },
  },
  dismiss: () => NativeKeyboard.dismiss(),
};
