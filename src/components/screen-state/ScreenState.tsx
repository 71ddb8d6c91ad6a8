import { useValtrioTheme } from '@ledgora/design-tokens';
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BUTTON_SIZE } from '#components/icons';

const TabBarVisibleContext = createContext(false);
const SetTabBarVisibleContext = createContext<(isVisible: boolean) => void>(() => {});

/** Knows whether the tab bar is on screen, for all that has to keep clear of it. */
export function ScreenStateProvider({ children }: PropsWithChildren) {
  const [isTabBarVisible, setTabBarVisible] = useState(false);
  return (
    <SetTabBarVisibleContext value={setTabBarVisible}>
      <TabBarVisibleContext value={isTabBarVisible}>{children}</TabBarVisibleContext>
    </SetTabBarVisibleContext>
  );
}

export const useIsTabBarVisible = () => useContext(TabBarVisibleContext);

export function useRegisterTabBar(isVisible: boolean) {
  const setTabBarVisible = useContext(SetTabBarVisibleContext);
  useEffect(() => {
    setTabBarVisible(isVisible);
    return () => setTabBarVisible(false);
  }, [isVisible, setTabBarVisible]);
}

/** What screens keep clear at their lower end, whatever the phone itself asks for. */
export function useBottomInset() {
  const { spacing } = useValtrioTheme();
  return Math.max(useSafeAreaInsets().bottom, spacing['special-safeViewInsetB']);
}

export function useTabBarDimensions() {
  const height = BUTTON_SIZE.large;
  const paddingBottom = useBottomInset();
  return { height, paddingBottom, reservedHeight: height + paddingBottom };
}
