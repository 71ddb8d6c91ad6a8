import { deviceSimulator } from '@ledgora/platform';
import { Dimensions } from 'react-native';

const { fontScale } = deviceSimulator;

/**
 * react-native's own hooks have no font scale in a browser. This listener is the first to hear of
 * a change, and what it writes is what all others get.
 */
Dimensions.addEventListener('change', ({ window }: { window: { fontScale: number } }) => {
  window.fontScale = fontScale.get();
});
Dimensions.get('window').fontScale = fontScale.get();
fontScale.subscribe(() => globalThis.visualViewport?.dispatchEvent(new Event('resize')));
