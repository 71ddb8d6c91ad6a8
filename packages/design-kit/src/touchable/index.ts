export { LongPressTimeoutNativeModule } from '@ledgora/platform';
export { Touchable, type TouchableProps } from './Touchable';
export { useDeviceLongPressTimeout } from './useDeviceLongPressTimeout';
