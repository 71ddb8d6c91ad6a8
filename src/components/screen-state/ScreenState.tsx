import { useValtrioTheme } from '@ledgora/design-tokens';
import { NavigationContext } from '@react-navigation/native';
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BUTTON_SIZE } from '#components/icons';

const TabBarVisibleContext = createContext(false);
const SetTabBarsContext = createContext<(change: (count: number) => number) => void>(() => {});

interface Foot {
  height: number;
}
type Feet = readonly Foot[];
const FeetContext = createContext<Feet>([]);
const SetFeetContext = createContext<(change: (feet: Feet) => Feet) => void>(() => {});

/** Stores what is at the bottom of the window, so that toasts and other content don't cover it. */
export function ScreenStateProvider({ children }: PropsWithChildren) {
  /** Two for a moment when navigation is reset and new tabs mount. */
  const [tabBars, setTabBars] = useState(0);
  const [feet, setFeet] = useState<Feet>([]);
  return (
    <SetTabBarsContext value={setTabBars}>
      <SetFeetContext value={setFeet}>
        <TabBarVisibleContext value={tabBars > 0}>
          <FeetContext value={feet}>{children}</FeetContext>
        </TabBarVisibleContext>
      </SetFeetContext>
    </SetTabBarsContext>
  );
}

export const useIsTabBarVisible = () => useContext(TabBarVisibleContext);

export function useRegisterTabBar(isVisible: boolean) {
  const setTabBars = useContext(SetTabBarsContext);
  useEffect(() => {
    if (!isVisible) return;
    setTabBars((count) => count + 1);
    return () => setTabBars((count) => count - 1);
  }, [isVisible, setTabBars]);
}

/** The height of the fixed buttons and the keypad at the bottom of the visible screen; 0 without any. */
export const useFixedFootHeight = () =>
  Math.max(0, ...useContext(FeetContext).map(({ height }) => height));

/** For screens whose content scrolls behind fixed buttons: registers the buttons' height. */
export function useRegisterFixedFoot(height: number) {
  const setFeet = useContext(SetFeetContext);
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    if (!height) return;
    const foot = { height };
    const hide = () => setFeet((feet) => feet.filter((other) => other !== foot));
    const show = () => setFeet((feet) => [...feet.filter((other) => other !== foot), foot]);
    if (!navigation || navigation.isFocused()) show();
    const ends = [
      navigation?.addListener('focus', show),
      navigation?.addListener('blur', hide),
      hide,
    ];
    return () => {
      for (const end of ends) end?.();
    };
  }, [height, navigation, setFeet]);
}

/** The padding at the bottom of screens, even on phones that need none. */
export function useBottomInset() {
  const { spacing } = useValtrioTheme();
  return Math.max(useSafeAreaInsets().bottom, spacing['special-safeViewInsetB']);
}

/** The padding at the sides, where the system's bar is in landscape. */
export function useSideInsets() {
  const { left: paddingLeft, right: paddingRight } = useSafeAreaInsets();
  return { paddingLeft, paddingRight };
}

export function useTabBarDimensions() {
  const height = BUTTON_SIZE.large;
  const paddingBottom = useBottomInset();
  return { height, paddingBottom, reservedHeight: height + paddingBottom };
}
