import { settle } from '@ledgora/platform';
import {
  type NavigationAction,
  type NavigationState,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { useHasLeftEverything } from './leaving';
import type { RouteParams } from './screenProps';

/**
 * The same action for one screen, wherever it lies in the stack by now; nothing when it has gone. A
 * screen that was closed while it still worked must not close another.
 */
export const aimAt = (
  key: string,
  stack: NavigationState | undefined,
  action: NavigationAction,
): NavigationAction | undefined =>
  stack?.routes.some((route) => route.key === key)
    ? { ...action, source: key, target: stack.key }
    : undefined;

let leaving: string | undefined;
/** Whether presses have rested for this screen's leaving since it began, so that they needn't again. */
export const hasRestedFor = (key: string | undefined) => !!key && key === leaving;

/** Ends together with the component that calls it. */
function useLifetime() {
  const [lifetime] = useState(() => ({ controller: new AbortController() }));
  useEffect(() => {
    // While somebody works on the screen's code, it is set up several times.
    if (lifetime.controller.signal.aborted) lifetime.controller = new AbortController();
    return () => lifetime.controller.abort();
  }, [lifetime]);
  return lifetime;
}

/**
 * Tells a screen that goes on working after a press whether the person is still here, and closes it
 * without touching another.
 */
export function useOwnScreen() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const lifetime = useLifetime();
  const hasLeftEverything = useHasLeftEverything();
  return useMemo(() => {
    const aimed = (action: NavigationAction) => aimAt(key, navigation.getState(), action);
    const dispatch = (action: NavigationAction) => {
      const own = aimed(action);
      if (own) navigation.dispatch(own);
    };
    return {
      /** True also while another screen covers this one. */
      isOpen: () => !!aimed(StackActions.pop()),
      /** Whether this is the screen that people look at. */
      isOnTop: () => !lifetime.controller.signal.aborted && navigation.isFocused(),
      /** False after a logout or a switch: what is on its way belongs to another person or business. */
      isSameWorkplace: () => !hasLeftEverything(),
      /**
       * Ends what only reads once the screen has gone. Read it when the work begins, and never hand it to a
       * change at the bank.
       */
      get signal() {
        return lifetime.controller.signal;
      },
      /** For one that moves out of sight before it closes: what lies below it shows from now on. */
      startLeaving() {
        leaving = key;
        settle();
      },
      /** Closes this screen and no other. */
      close: () => dispatch(StackActions.pop()),
      /** Opens another screen in its place. */
      replaceBy: (name: keyof RouteParams, params?: object) =>
        dispatch(StackActions.replace(name, params)),
    };
  }, [navigation, key, lifetime, hasLeftEverything]);
}
