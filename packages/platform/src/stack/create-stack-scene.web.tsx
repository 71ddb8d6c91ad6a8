import {
  getHeaderTitle,
  Header,
  HeaderBackContext,
  HeaderShownContext,
  SafeAreaProviderCompat,
} from '@react-navigation/elements';
import { NavigationProvider, StackActions, useTheme } from '@react-navigation/native';
import type { NativeStackNavigationOptions as Options } from '@react-navigation/native-stack';
import {
  type KeyboardEvent,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isHandled } from '../back-button/simulatedBackButton';
import { acceptsPress } from '../debounce/debouncePresses';
import { move, Sheet, SheetFrame } from '../sheet';
import type { Descriptor, Navigation, Route } from './create-stack.web';
import { entranceOf, givingWay } from './create-stack-motion';
import type { Scene as SceneState } from './create-stack-scenes';
import { useTransition } from './create-stack-transition';

export interface SceneProps extends SceneState<Route> {
  descriptor: Descriptor;
  navigation: Navigation;
  /** The screen to go back to, if there is one. */
  back: { title: string; href: undefined } | undefined;
  /** The opaque screen above, if it stays there. */
  cover: Options | undefined;
  /** The opaque screen above, while it is closing. */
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
/** How a screen moves aside when another one opens over it. */
const asideFor = (above: Options) => (entranceOf(above) === entranceOf({}) ? givingWay : []);

/** One screen of the stack, with its animation, its header and, for a modal, its focus. */
export function Scene(props: SceneProps) {
  const { route, descriptor, navigation, phase, cover, uncoveredBy, isOnTop } = props;
  const { options } = descriptor;
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const body = useRef<HTMLDivElement>(null);
  const isModal = (options.presentation ?? 'card') !== 'card';

  const pop = () => ({
    ...StackActions.pop(),
    source: route.key,
    target: navigation.getState().key,
  });
  /**
   * Asks the router, so that `beforeRemove` and `usePreventRemove` can keep the screen open. True if it has closed.
   */
  const leave = () => {
    navigation.dispatch(pop());
    return !navigation.getState().routes.some(({ key }) => key === route.key);
  };
  const emit = (event: object) =>
    navigation.emit({ target: route.key, ...event } as never) as { defaultPrevented?: boolean };

  const latestOptions = useRef(options);
  latestOptions.current = options;
  const [sheet] = useState(
    () =>
      isSheet(options) &&
      new Sheet(
        {
          detents: () => latestOptions.current.sheetAllowedDetents ?? [1],
          canBeThrown: () => latestOptions.current.gestureEnabled !== false,
          mayLeave: () =>
            !emit({ type: 'beforeRemove', data: { action: pop() }, canPreventDefault: true })
              .defaultPrevented,
          leave,
          onStay() {
            emit({ type: 'transitionStart', data: { closing: false } });
            emit({ type: 'transitionEnd', data: { closing: false } });
          },
          onDetentChange: (index) =>
            emit({ type: 'sheetDetentChange', data: { index, stable: true } }),
          onGestureCancel: () => emit({ type: 'gestureCancel' }),
        },
        options.sheetInitialDetentIndex,
      ),
  );

  useTransition(props, async () => {
    if (sheet) {
      if (cover || uncoveredBy) await move(sheet.element, []);
      else if (phase === 'closing') await sheet.close();
      else if (phase === 'opening') await sheet.open();
      else sheet.stand();
      return;
    }
    const element = body.current as HTMLElement;
    const entrance = entranceOf(options);
    if (cover) await move(element, asideFor(cover));
    else if (phase === 'closing') await move(element, backwards(entrance), { staysAway: true });
    else if (uncoveredBy) await move(element, backwards(asideFor(uncoveredBy)));
    else if (phase === 'opening') await move(element, entrance);
  });

  useEffect(() => {
    if (!isModal || !isOnTop) return;
    const element = sheet ? sheet.element : body.current;
    if (!element?.isConnected) return;
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    // When content is removed, the focus goes with it, and the screen would no longer receive keys.
    // While the focus moves between two fields, no element has it either.
    let next: EventTarget | null = null;
    const onLeft = ({ relatedTarget }: FocusEvent) => {
      next = relatedTarget;
    };
    const onArrived = () => {
      next = null;
    };
    element.addEventListener('focusout', onLeft);
    element.addEventListener('focusin', onArrived);
    const observer = new MutationObserver(() => {
      const isOnItsWay = (next as Element | null)?.isConnected;
      if (document.activeElement === document.body && !isOnItsWay)
        element.focus({ preventScroll: true });
    });
    observer.observe(element, { childList: true, subtree: true });
    return () => {
      observer.disconnect();
      element.removeEventListener('focusout', onLeft);
      element.removeEventListener('focusin', onArrived);
    };
  }, [isModal, isOnTop, sheet]);

  // Set by script, not as an attribute: Chromium keeps the attribute on a screen that it hasn't begun to draw again.
  const scene = useRef<HTMLDivElement>(null);
  // On return to a screen the keyboard focus is restored.
  const hadFocus = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const element = scene.current;
    if (element?.offsetWidth === undefined) return;
    element.inert = !isOnTop;
    if (!isOnTop) return;
    hadFocus.current?.focus({ preventScroll: true });
    return () => {
      const { activeElement } = document;
      hadFocus.current = element.contains(activeElement) ? (activeElement as HTMLElement) : null;
    };
  }, [isOnTop]);

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.nativeEvent.isComposing || !isModal) return;
    // Windows that a screen opens over the whole app are not inside its element.
    if (!event.currentTarget.contains(event.target as Node)) return;
    event.stopPropagation();
    // As with the back button, a screen may have something to close first, or may be waiting for a request.
    if (!isHandled()) leave();
  };

  const title = getHeaderTitle(options, route.name);
  const background = StyleSheet.flatten(options.contentStyle)?.backgroundColor ?? colors.background;
  const content = isSeeThrough(options) ? descriptor.render() : <WithHeader {...props} />;
  return (
    <div
      ref={scene}
      // Not `visibility`: Chromium keeps it on elements that have moved meanwhile, and the page stays empty.
      style={{ ...layer, contentVisibility: props.isHidden ? 'hidden' : undefined }}
      // In the capture phase, since text fields stop the event.
      onKeyDownCapture={onKeyDown}
    >
      {sheet ? (
        <SheetFrame
          sheet={sheet}
          label={title}
          topInset={insets.top}
          cornerRadius={options.sheetCornerRadius}
          backgroundColor={background}
          grabberColor={options.sheetGrabberVisible ? colors.border : undefined}
          contentStyle={options.contentStyle}
          // The second tap of a double tap must not close the sheet that the first has opened.
          onBackdropPress={() => acceptsPress() && leave()}
        >
          {content}
        </SheetFrame>
      ) : (
        <div
          ref={body}
          tabIndex={-1}
          role={isModal ? 'dialog' : undefined}
          aria-modal={isModal || undefined}
          aria-label={isModal ? title : undefined}
          style={layer}
        >
          <View
            style={[
              styles.screen,
              !isSeeThrough(options) && { backgroundColor: background },
              options.contentStyle,
            ]}
          >
            {content}
          </View>
        </div>
      )}
    </div>
  );
}

/** The header's parts load with the first screen that shows one. */
function WithHeader({ route, descriptor, back, isOnTop }: SceneProps) {
  const { options, navigation, render } = descriptor;
  const { header, headerLeft, headerShown = true, headerTransparent } = options;
  const isBelowHeader = useContext(HeaderShownContext);
  return (
    <View aria-hidden={!isOnTop} style={styles.screen}>
      {headerShown && (
        <NavigationProvider route={route} navigation={navigation}>
          <View style={[styles.header, headerTransparent && styles.overContent]}>
            <SafeAreaProviderCompat style={styles.asHighAsItIs}>
              {header?.({ back, options, route, navigation }) ?? (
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
              )}
            </SafeAreaProviderCompat>
          </View>
        </NavigationProvider>
      )}
      <View style={styles.screen}>
        <HeaderShownContext.Provider value={isBelowHeader || headerShown}>
          <HeaderBackContext.Provider value={back}>{render()}</HeaderBackContext.Provider>
        </HeaderShownContext.Provider>
      </View>
    </View>
  );
}

const layer = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
} as const;

const styles = StyleSheet.create({
  screen: { flex: 1, minHeight: 0 },
  header: { zIndex: 1 },
  overContent: { position: 'absolute', top: 0, left: 0, right: 0 },
  asHighAsItIs: { flex: 0 },
});
