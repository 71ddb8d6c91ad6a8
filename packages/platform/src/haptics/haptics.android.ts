import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import type { HapticFeedback } from './haptics';

const patterns = [
  AndroidHaptics.Confirm,
  AndroidHaptics.Reject,
  AndroidHaptics.Context_Click,
  AndroidHaptics.Clock_Tick,
  AndroidHaptics.Gesture_End,
  AndroidHaptics.Confirm,
];

export const HapticFeedbackNativeModule: HapticFeedback = {
  requestHapticFeedback(code) {
    const pattern = patterns[code];
    if (pattern) performAndroidHapticsAsync(pattern).catch(() => {});
  },
};
