import type { LongPressTimeout } from './longPress';
import { longPressTimeout } from './simulatedLongPress';

export const LongPressTimeoutNativeModule: LongPressTimeout = {
  getDeviceLongPressTimeout: async () => longPressTimeout.get(),
};
