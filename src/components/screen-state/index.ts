export {
  ScreenStateProvider,
  useBottomInset,
  useIsTabBarVisible,
  useRegisterTabBar,
  useTabBarDimensions,
} from './ScreenState';
