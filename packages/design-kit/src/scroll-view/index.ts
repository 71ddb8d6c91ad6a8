export { LazyScrollView } from './LazyScrollView';
export { AnimatedScrollView, ScrollView, type ScrollViewProps } from './ScrollView';
export { ScreenContextProvider, useScreenRef } from './screenRef';
