export { LongPressTimeoutNativeModule } from '@ledgora/platform';
export { ariaState } from './ariaState';
export { keepFocus } from './keepFocus';
export { Touchable, type TouchableProps, usePressGate } from './Touchable';
export { useDeviceLongPressTimeout } from './useDeviceLongPressTimeout';
export { useSinglePress } from './useSinglePress';
