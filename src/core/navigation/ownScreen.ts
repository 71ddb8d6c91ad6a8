import { debouncePresses } from '@ledgora/platform';
import {
  type NavigationAction,
  type NavigationState,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { useWasNavigationReset } from './leaving';
import type { RouteParams } from './screenProps';

/**
 * Aims an action at one screen, wherever it is in the stack by now; undefined once it has closed. A screen that
 * finishes its work after that must not close another.
 */
export const actionForScreen = (
  key: string,
  stack: NavigationState | undefined,
  action: NavigationAction,
): NavigationAction | undefined =>
  stack?.routes.some((route) => route.key === key)
    ? { ...action, source: key, target: stack.key }
    : undefined;

let leaving: string | undefined;
/** Whether this screen has begun to slide out. Presses were debounced then, and needn't be again. */
export const isLeaving = (key: string | undefined) => !!key && key === leaving;

/** Aborts its signal when the component unmounts. */
function useLifetime() {
  const [lifetime] = useState(() => ({ controller: new AbortController() }));
  useEffect(() => {
    // In development React may run the effect again with the same state.
    if (lifetime.controller.signal.aborted) lifetime.controller = new AbortController();
    return () => lifetime.controller.abort();
  }, [lifetime]);
  return lifetime;
}

/** For a screen with work in progress: tells whether it is still open, and closes it and no other. */
export function useOwnScreen() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const lifetime = useLifetime();
  const wasNavigationReset = useWasNavigationReset();
  return useMemo(() => {
    const aimed = (action: NavigationAction) => actionForScreen(key, navigation.getState(), action);
    const dispatch = (action: NavigationAction) => {
      const own = aimed(action);
      if (own) navigation.dispatch(own);
    };
    return {
      /** True also while another screen covers this one. */
      isOpen: () => !!aimed(StackActions.pop()),
      /** False while another screen covers this one. */
      isOnTop: () => !lifetime.controller.signal.aborted && navigation.isFocused(),
      /** False after a logout or a switch: requests in flight belong to another user or business. */
      isSameWorkplace: () => !wasNavigationReset(),
      /** Aborts queries when the screen closes. Read it when the work begins; never pass it to a mutation. */
      get signal() {
        return lifetime.controller.signal;
      },
      /** For a screen that slides out before it closes: the one below is visible from now on. */
      startLeaving() {
        leaving = key;
        debouncePresses();
      },
      close: () => dispatch(StackActions.pop()),
      replaceBy: (name: keyof RouteParams, params?: object) =>
        dispatch(StackActions.replace(name, params)),
    };
  }, [navigation, key, lifetime, wasNavigationReset]);
}
