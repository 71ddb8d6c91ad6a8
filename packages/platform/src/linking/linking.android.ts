import { Linking as NativeLinking } from 'react-native';
import { isRefused } from './isRefused';
import type { Linking } from './linking';

export const linking: Linking = {
  async openURL(url) {
    if (isRefused(url)) throw new Error('No app can open this address.');
    await NativeLinking.openURL(url);
  },
  getInitialURL: async () => (await NativeLinking.getInitialURL()) ?? null,
  openSettings: () => NativeLinking.openSettings(),
  sendIntent: (action, extras) => NativeLinking.sendIntent(action, extras),
  addEventListener: (type, listener) => NativeLinking.addEventListener(type, listener),
  listenerCount: (type) => NativeLinking.listenerCount(type),
  removeAllListeners: (type) => NativeLinking.removeAllListeners(type),
};
