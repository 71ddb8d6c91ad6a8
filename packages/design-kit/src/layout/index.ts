export { AppProvider, useAndroidSafeAreaEnabled } from './AppProvider';
export { Divider } from './Divider';
export { SafeAreaProvider, SafeAreaView, useDividerHeight, useSafeAreaInsets } from './safeArea';
export { useKeyboardOffset } from './useKeyboardOffset';
export { useTextScaleSettings } from './useTextScaleSettings';
