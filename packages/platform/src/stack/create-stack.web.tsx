import { getHeaderTitle } from '@react-navigation/elements';
import {
  createNavigatorFactory,
  type EventArg,
  NavigationContainerRefContext,
  type ParamListBase,
  type StackActionHelpers,
  StackActions,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
  useTheme,
} from '@react-navigation/native';
import type {
  createNativeStackNavigator,
  NativeStackNavigationEventMap,
  NativeStackNavigationOptions,
  NativeStackNavigatorProps,
} from '@react-navigation/native-stack';
import { useContext, useEffect, useState } from 'react';
import { View } from 'react-native';
import { deviceSimulator } from '../simulator/deviceSimulator';
import { isSeeThrough, Scene } from './create-stack-scene.web';
import {
  arrangeScenes,
  isHidden,
  type Scene as SceneState,
  settleScene,
} from './create-stack-scenes';

type State = StackNavigationState<ParamListBase>;
type Builder = ReturnType<
  typeof useNavigationBuilder<
    State,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    NativeStackNavigationOptions,
    NativeStackNavigationEventMap
  >
>;
export type Route = State['routes'][number];
export type Navigation = Builder['navigation'];
export type Descriptor = Builder['descriptors'][string];

/** While screens are added or removed, the router creates a new list of the same routes on each render. */
const isSame = (before: Route[] | undefined, now: Route[]) =>
  before?.length === now.length && now.every((route, index) => route === before[index]);

function WebStack(props: NativeStackNavigatorProps) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder<
    State,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    NativeStackNavigationOptions,
    NativeStackNavigationEventMap
  >(StackRouter, props);
  const { colors } = useTheme();
  useBackButton();
  useTabPress(navigation, state);

  // A screen that has left the navigation state is still drawn until it is out of sight.
  const [known] = useState(() => new Map<string, Descriptor>());
  for (const [key, descriptor] of Object.entries(descriptors)) known.set(key, descriptor);
  const optionsOf = (route: Route) => known.get(route.key)?.options ?? {};
  const lookOf = (route: Route) => ({
    seeThrough: isSeeThrough(optionsOf(route)),
    replaces: optionsOf(route).animationTypeForReplace ?? 'push',
  });

  const [routes, setRoutes] = useState<Route[]>();
  const [arranged, setScenes] = useState<SceneState<Route>[]>([]);
  let scenes = arranged;
  if (!isSame(routes, state.routes)) {
    scenes = arrangeScenes(arranged, state.routes, lookOf);
    setRoutes(state.routes);
    setScenes(scenes);
  }
  const onSettled = (key: string) => setScenes((now) => settleScene(now, key, lookOf));
  useEffect(() => {
    for (const key of known.keys())
      if (!scenes.some(({ route }) => route.key === key)) known.delete(key);
  }, [known, scenes]);

  return (
    <NavigationContent>
      <View style={{ flex: 1, overflow: clip, backgroundColor: colors.background }}>
        {scenes.map((scene, index) => {
          const above = scenes.slice(index + 1).filter(({ route }) => !lookOf(route).seeThrough);
          const cover = above.find(({ phase }) => phase !== 'closing');
          const leaving = above.find(({ phase }) => phase === 'closing');
          const below = state.routes[state.routes.indexOf(scene.route) - 1];
          return (
            <Scene
              key={scene.route.key}
              {...scene}
              descriptor={known.get(scene.route.key) as Descriptor}
              navigation={navigation}
              back={
                below && {
                  title: getHeaderTitle(optionsOf(below), below.name),
                  href: undefined,
                }
              }
              cover={cover && optionsOf(cover.route)}
              uncoveredBy={leaving && optionsOf(leaving.route)}
              isHidden={isHidden(scenes, index, lookOf)}
              isOnTop={scene.route === state.routes.at(-1)}
              onSettled={onSettled}
            />
          );
        })}
      </View>
    </NavigationContent>
  );
}

/**
 * With "hidden", the browser would scroll all screens away to show a focused field on a sheet that is still opening.
 */
const clip = 'clip' as 'hidden';

/** When no screen handles the back button, the app goes back, as it does on a phone. */
function useBackButton() {
  const container = useContext(NavigationContainerRefContext);
  useEffect(() => {
    deviceSimulator.backButton.otherwise(() => {
      if (!container?.canGoBack()) return false;
      container.goBack();
      return true;
    });
  }, [container]);
}

/** Pressing the tab that is already open goes back to the first screen of its stack. */
function useTabPress(navigation: Navigation, { index, key }: State) {
  useEffect(() => {
    if (index === 0) return;
    // Only tab navigators send this event, so the root stack has no `addListener` for it.
    const { addListener } = navigation as unknown as {
      addListener?(
        type: 'tabPress',
        listener: (event: EventArg<'tabPress', true>) => void,
      ): () => void;
    };
    return addListener?.('tabPress', (event) => {
      if (navigation.isFocused() && !event.defaultPrevented)
        navigation.dispatch({ ...StackActions.popToTop(), target: key });
    });
  }, [navigation, index, key]);
}

/** The native stack's API and events, drawn by the browser. */
export const createStack = createNavigatorFactory(
  WebStack,
) as unknown as typeof createNativeStackNavigator;
