import type { HapticFeedback } from './haptics';
import { haptics } from './simulatedHaptics';

/** Milliseconds of vibration and stillness, in turn. */
const patterns = [[12, 60, 12], [30, 50, 30, 50, 30], [8], [4], [14], [20]];

export const HapticFeedbackNativeModule: HapticFeedback = {
  requestHapticFeedback(code) {
    haptics.set([...haptics.get(), code]);
    // Before the first touch the browser would refuse, and complain in the console.
    if (globalThis.navigator?.userActivation?.hasBeenActive)
      navigator.vibrate?.(patterns[code] ?? []);
  },
};
