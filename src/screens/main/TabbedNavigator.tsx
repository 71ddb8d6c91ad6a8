import { standardBezier, useValtrioTheme } from '@ledgora/design-tokens';
import { afterInteractions } from '@ledgora/platform';
import {
  type BottomTabNavigationProp,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { type ParamListBase, useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { Easing, type HostInstance, View } from 'react-native';
import { useRegisterTabBar } from '#components/screen-state';
import { preloadTabsAndSheets, type RouteRecord, useRegisteredRoutes } from '#core/navigation';
import { TabBar } from './TabBar';

const Tabs = createBottomTabNavigator();

export type TabRoute = RouteRecord & { tabConfig: NonNullable<RouteRecord['tabConfig']> };
const isTab = (route: RouteRecord): route is TabRoute =>
  route.navigationType === 'tab' && !!route.tabConfig;

/** The app's three tabs. */
export function TabbedNavigator() {
  const { durations } = useValtrioTheme();
  // Only after the first screen has been drawn.
  useEffect(() => afterInteractions(preloadTabsAndSheets), []);
  useRegisterTabBar(useIsFocused());
  const tabs = useRegisteredRoutes()
    .filter(isTab)
    .sort((a, b) => a.tabConfig.order - b.tabConfig.order);

  return (
    <Tabs.Navigator
      initialRouteName="Now"
      backBehavior="initialRoute"
      tabBar={({ state, navigation }) => (
        <TabBar
          tabs={tabs}
          active={state.routes[state.index]?.name}
          onSelect={(name) => {
            const target = state.routes.find((route) => route.name === name)?.key;
            navigation.emit({ type: 'tabPress', target, canPreventDefault: true });
            navigation.navigate(name);
          }}
        />
      )}
      screenLayout={({ children, navigation, route }) => (
        <Tab navigation={navigation} routeKey={route.key}>
          {children}
        </Tab>
      )}
      screenOptions={({ navigation, route }) => ({
        headerShown: false,
        // The tab bar floats at the bottom. "top" puts it before the screen in the focus order:
        // with a keyboard the user would never get past an endless list.
        tabBarPosition: 'top',
        animation: 'fade',
        transitionSpec: {
          animation: 'timing',
          config: { duration: durations.sm, easing: Easing.bezier(...standardBezier) },
        },
        // On a phone the tab that fades out may lie on top, where it would take the first swipe.
        sceneStyle: isActive(navigation, route.key) ? undefined : { pointerEvents: 'none' },
      })}
    >
      {tabs.map(({ name, component }) => (
        <Tabs.Screen key={name} name={name} component={component} />
      ))}
    </Tabs.Navigator>
  );
}

type TabNavigation = BottomTabNavigationProp<ParamListBase>;

function isActive(navigation: TabNavigation, routeKey: string) {
  const { routes, index } = navigation.getState();
  return routes[index]?.key === routeKey;
}

interface TabProps {
  navigation: TabNavigation;
  routeKey: string;
  children: ReactNode;
}

/** Inactive tabs stay mounted. In a browser the keyboard could still focus their buttons. */
function Tab({ navigation, routeKey, children }: TabProps) {
  const content = useRef<HostInstance>(null);
  useLayoutEffect(() => {
    if (process.env.EXPO_OS !== 'web') return;
    const follow = () =>
      Object.assign(content.current ?? {}, { inert: !isActive(navigation, routeKey) });
    follow();
    return navigation.addListener('state', follow);
  }, [navigation, routeKey]);
  return (
    <View ref={content} style={{ flex: 1 }}>
      {children}
    </View>
  );
}
