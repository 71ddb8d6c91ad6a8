import { settle } from '@ledgora/platform';
import {
  type NavigationAction,
  type NavigationState,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useMemo } from 'react';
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

/** For a screen that goes on working after a press, and may have been left or covered meanwhile. */
export function useOwnScreen() {
  const navigation = useNavigation();
  const { key } = useRoute();
  return useMemo(() => {
    const aimed = (action: NavigationAction) => aimAt(key, navigation.getState(), action);
    const dispatch = (action: NavigationAction) => {
      const own = aimed(action);
      if (own) navigation.dispatch(own);
    };
    return {
      isOpen: () => !!aimed(StackActions.pop()),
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
  }, [navigation, key]);
}
