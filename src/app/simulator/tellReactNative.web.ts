import { deviceSimulator } from '@ledgora/platform';
import { Dimensions } from 'react-native';

const { fontScale } = deviceSimulator;

/**
 * React Native's hooks report no font scale in a browser. This listener runs before all others, and
 * adds it to the value that they get.
 */
Dimensions.addEventListener('change', ({ window }: { window: { fontScale: number } }) => {
  window.fontScale = fontScale.get();
});
Dimensions.get('window').fontScale = fontScale.get();
fontScale.subscribe(() => globalThis.visualViewport?.dispatchEvent(new Event('resize')));
