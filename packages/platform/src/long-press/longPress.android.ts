import { NativeModules } from 'react-native';
import type { LongPressTimeout } from './longPress';

/** The host application's module, else Android's standard setting. */
export const LongPressTimeoutNativeModule: LongPressTimeout =
  NativeModules.LongPressTimeoutNativeModule ?? { getDeviceLongPressTimeout: async () => 400 };
