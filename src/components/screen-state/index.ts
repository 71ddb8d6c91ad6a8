export {
  FixedFoot,
  ScreenStateProvider,
  useBottomInset,
  useFixedFootHeight,
  useIsTabBarVisible,
  useRegisterFixedFoot,
  useRegisterTabBar,
  useTabBarDimensions,
} from './ScreenState';
