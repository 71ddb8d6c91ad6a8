export {
  ScreenStateProvider,
  useBottomInset,
  useFixedFootHeight,
  useIsTabBarVisible,
  useRegisterFixedFoot,
  useRegisterTabBar,
  useSideInsets,
  useTabBarDimensions,
} from './ScreenState';
