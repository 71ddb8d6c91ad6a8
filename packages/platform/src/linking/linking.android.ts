import { Linking as NativeLinking } from 'react-native';
import type { Linking } from './linking';

export const linking: Linking = {
  openURL: async (url) => void (await NativeLinking.openURL(url)),
  canOpenURL: (url) => NativeLinking.canOpenURL(url),
  getInitialURL: async () => (await NativeLinking.getInitialURL()) ?? null,
  openSettings: () => NativeLinking.openSettings(),
  sendIntent: (action, extras) => NativeLinking.sendIntent(action, extras),
  addEventListener: (type, listener) => NativeLinking.addEventListener(type, listener),
  listenerCount: (type) => NativeLinking.listenerCount(type),
  removeAllListeners: (type) => NativeLinking.removeAllListeners(type),
};
