import { getHeaderTitle, Header, HeaderBackContext, Screen } from '@react-navigation/elements';
import { NavigationProvider, StackActions, useTheme } from '@react-navigation/native';
import type { NativeStackNavigationOptions as Options } from '@react-navigation/native-stack';
import {
  type KeyboardEvent,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Descriptor, Navigation, Route } from './create-stack.web';
import { entranceOf, givingWay, move } from './create-stack-motion';
import type { Scene as SceneState } from './create-stack-scenes';
import { Sheet } from './create-stack-sheet';
import { useTransition } from './create-stack-transition';

export interface SceneProps extends SceneState<Route> {
  descriptor: Descriptor;
  navigation: Navigation;
  /** Where "back" leads, if it leads anywhere. */
  back: { title: string; href: undefined } | undefined;
  /** The opaque screen above, if it stays there. */
  cover: Options | undefined;
  /** The opaque screen above that is just leaving. */
  uncoveredBy: Options | undefined;
  isHidden: boolean;
  isOnTop: boolean;
  onSettled(key: string): void;
}

export const isSheet = (options: Options) => options.presentation === 'formSheet';
/** Whether the screen below stays visible. */
export const isSeeThrough = (options: Options) =>
  isSheet(options) || /transparent/i.test(options.presentation ?? '');

const backwards = (frames: Keyframe[]) => [...frames].reverse();
/** How a screen moves aside for the one that comes over it. */
const asideFor = (above: Options) => (entranceOf(above) === entranceOf({}) ? givingWay : []);

/** One screen of the stack: how it appears and leaves, its header, and the focus of a modal. */
export function Scene(props: SceneProps) {
  const { route, descriptor, navigation, phase, cover, uncoveredBy, isOnTop } = props;
  const { options } = descriptor;
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const body = useRef<HTMLDivElement>(null);
  const shade = useRef<HTMLDivElement>(null);
  const isModal = (options.presentation ?? 'card') !== 'card';

  const pop = () => ({
    ...StackActions.pop(),
    source: route.key,
    target: navigation.getState().key,
  });
  /** Asks the router, so that `beforeRemove` and `usePreventRemove` may refuse; true if it left. */
  const leave = () => {
    navigation.dispatch(pop());
    return !navigation.getState().routes.some(({ key }) => key === route.key);
  };
  const emit = (event: object) =>
    navigation.emit({ target: route.key, ...event } as never) as { defaultPrevented?: boolean };

  const latestOptions = useRef(options);
  latestOptions.current = options;
  const [sheet] = useState(() =>
    isSheet(options)
      ? new Sheet({
          options: () => latestOptions.current,
          mayLeave: () =>
            !emit({ type: 'beforeRemove', data: { action: pop() }, canPreventDefault: true })
              .defaultPrevented,
          leave,
          onDetentChange: (index) =>
            emit({ type: 'sheetDetentChange', data: { index, stable: true } }),
          onGestureCancel: () => emit({ type: 'gestureCancel' }),
        })
      : undefined,
  );
  useSheetElements(sheet, body, shade);

  useTransition(props, async () => {
    const element = body.current as HTMLElement;
    if (cover) await move(element, sheet ? [] : asideFor(cover));
    else if (phase === 'closing')
      await (sheet?.close() ?? move(element, backwards(entranceOf(options)), { staysAway: true }));
    else if (uncoveredBy) await move(element, sheet ? [] : backwards(asideFor(uncoveredBy)));
    else if (phase === 'opening') await (sheet?.open() ?? move(element, entranceOf(options)));
    else sheet?.stand();
  });

  useEffect(() => {
    if (!isModal || !isOnTop) return;
    const before = document.activeElement as HTMLElement | null;
    if (!body.current?.contains(before)) body.current?.focus({ preventScroll: true });
    return () => before?.focus?.({ preventScroll: true });
  }, [isModal, isOnTop]);

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.defaultPrevented || !isModal) return;
    // Windows that a screen opens over everything are no part of it on the page.
    if (!event.currentTarget.contains(event.target as Node)) return;
    event.stopPropagation();
    leave();
  };

  const background = StyleSheet.flatten(options.contentStyle)?.backgroundColor ?? colors.background;
  return (
    // On the whole scene: a quick pointer leaves the sheet before it is captured.
    <div
      style={{ ...layer, visibility: props.isHidden ? 'hidden' : undefined }}
      inert={!isOnTop}
      onKeyDown={onKeyDown}
      onPointerMove={(event) => sheet?.drag(event)}
      onPointerUp={(event) => sheet?.release(event)}
      onPointerCancel={(event) => sheet?.cancel(event)}
    >
      {sheet && (
        <div ref={shade} data-testid="backdrop" style={{ ...layer, ...dark }} onClick={leave} />
      )}
      <div
        ref={body}
        tabIndex={-1}
        role={isModal ? 'dialog' : undefined}
        aria-modal={isModal || undefined}
        aria-label={isModal ? getHeaderTitle(options, route.name) : undefined}
        onPointerDown={(event) => sheet?.grab(event)}
        style={{ ...layer, ...(sheet && sheetSize(sheet.height, insets.top)) }}
      >
        <View
          style={[
            sheet?.height ? styles.full : sheet ? styles.fitted : styles.full,
            { backgroundColor: isSeeThrough(options) && !sheet ? undefined : background },
            sheet && roundedTop(options.sheetCornerRadius),
            options.contentStyle,
          ]}
        >
          {sheet && options.sheetGrabberVisible && (
            <View style={[styles.grabber, { backgroundColor: colors.border }]} />
          )}
          {isSeeThrough(options) ? (
            <NavigationProvider route={route} navigation={descriptor.navigation}>
              {descriptor.render()}
            </NavigationProvider>
          ) : (
            <WithHeader {...props} />
          )}
        </View>
        {/* Seen when the sheet is pulled up further than it reaches, or gets lower. */}
        {sheet && <View style={[styles.skirt, { backgroundColor: background }]} />}
      </div>
    </div>
  );
}

function WithHeader({ route, descriptor, back, isOnTop }: SceneProps) {
  const { options, navigation, render } = descriptor;
  const { header, headerLeft, headerShown, headerTransparent } = options;
  return (
    <Screen
      focused={isOnTop}
      route={route}
      navigation={navigation}
      headerShown={headerShown}
      headerTransparent={headerTransparent}
      style={{ backgroundColor: 'transparent' }}
      header={
        header?.({ back, options, route, navigation }) ?? (
          <Header
            title={getHeaderTitle(options, route.name)}
            back={back}
            headerLeft={headerLeft as never}
            headerRight={options.headerRight as never}
            headerShadowVisible={options.headerShadowVisible}
            headerStyle={options.headerStyle as never}
            headerTintColor={options.headerTintColor}
            headerTitleAlign={options.headerTitleAlign}
            headerTransparent={headerTransparent}
          />
        )
      }
    >
      <HeaderBackContext.Provider value={back}>{render()}</HeaderBackContext.Provider>
    </Screen>
  );
}

function useSheetElements(
  sheet: Sheet | undefined,
  body: RefObject<HTMLDivElement | null>,
  shade: RefObject<HTMLDivElement | null>,
) {
  // Before the transition, which moves them.
  useLayoutEffect(() => {
    const element = body.current;
    if (!sheet || !element || !shade.current) return;
    sheet.element = element;
    sheet.shade = shade.current;

    const onTouch = (event: TouchEvent) => sheet.touch(event);
    element.addEventListener('touchmove', onTouch, { passive: false });
    let height = element.offsetHeight;
    const observer = new ResizeObserver(() => {
      const before = height;
      height = element.offsetHeight;
      if (height !== before && !sheet.height) sheet.resize(before, height);
    });
    observer.observe(element);
    return () => {
      element.removeEventListener('touchmove', onTouch);
      observer.disconnect();
    };
  }, [sheet, body, shade]);
}

const layer = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
} as const;
const dark = { background: 'rgb(0 0 0 / 0.4)' };

const sheetSize = (height: number | undefined, topInset: number) => ({
  top: 'auto',
  height: height ? `calc((100% - ${topInset}px) * ${height})` : 'auto',
  maxHeight: `calc(100% - ${topInset}px)`,
});
const roundedTop = (radius = 28) => ({
  borderTopLeftRadius: radius,
  borderTopRightRadius: radius,
  overflow: 'hidden' as const,
});

const styles = StyleSheet.create({
  full: { flex: 1, minHeight: 0 },
  fitted: { flexShrink: 1, minHeight: 0 },
  grabber: { alignSelf: 'center', width: 36, height: 4, marginVertical: 8, borderRadius: 2 },
  skirt: { position: 'absolute', top: '100%', left: 0, right: 0, height: 1000 },
});
