export { createNativeScreen, type NativeScreenProps } from './createNativeScreen';
