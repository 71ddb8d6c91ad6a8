import { Dimensions, NativeModules } from 'react-native';
import type * as device from './window';

const read = (): device.WindowSize => {
  const { width, height, scale } = Dimensions.get('window');
  return { width, height, pixelRatio: scale };
};
let size = read();
Dimensions.addEventListener('change', () => (size = read()));
export const windowSize: typeof device.windowSize = {
  get: () => size,
  subscribe(listener) {
    const subscription = Dimensions.addEventListener('change', () => listener(size));
    return () => subscription.remove();
  },
};

/** The host application's modules, which may be missing. */
const { ScreenCornerRadius: corners, VisibleWindowFrameModule: frame } = NativeModules;
export const VisibleWindowFrameModule: typeof device.VisibleWindowFrameModule = frame ?? {
  getVisibleWindowFrame: async () => ({ left: 0, top: 0 }),
};
export const ScreenCornerRadius: typeof device.ScreenCornerRadius = {
  cornerRadius: corners?.getConstants?.().cornerRadius ?? corners?.cornerRadius ?? 0,
};
