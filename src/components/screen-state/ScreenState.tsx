import { Box, type BoxProps } from '@ledgora/design-kit';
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

/** Knows what stands at the lower end of the window, for all that has to keep clear of it. */
export function ScreenStateProvider({ children }: PropsWithChildren) {
  /** Two for a moment, when everything is left for new tabs. */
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

/** How far the buttons reach up that the screen in sight keeps at its lower end; 0 without any. */
export const useFixedFootHeight = () =>
  Math.max(0, ...useContext(FeetContext).map(({ height }) => height));

/** Lets a screen whose content scrolls behind fixed buttons say how high these are. */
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

/** Holds a button that stays at the window's lower end, below the content. Messages stand above it. */
export function FixedFoot(props: BoxProps) {
  const [height, setHeight] = useState(0);
  useRegisterFixedFoot(height);
  return <Box {...props} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} />;
}

/** What screens keep clear at their lower end, whatever the phone itself asks for. */
export function useBottomInset() {
  const { spacing } = useValtrioTheme();
  return Math.max(useSafeAreaInsets().bottom, spacing['special-safeViewInsetB']);
}

/** The same at the sides, where the phone's bar stands while it lies on its side. */
export function useSideInsets() {
  const { left: paddingLeft, right: paddingRight } = useSafeAreaInsets();
  return { paddingLeft, paddingRight };
}

export function useTabBarDimensions() {
  const height = BUTTON_SIZE.large;
  const paddingBottom = useBottomInset();
  return { height, paddingBottom, reservedHeight: height + paddingBottom };
}
