import {
  type NavigationAction,
  type NavigationState,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useMemo } from 'react';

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

/** For a screen that goes on working after a press, and may have been left or covered meanwhile. */
export function useOwnScreen() {
  const navigation = useNavigation();
  const { key } = useRoute();
  return useMemo(() => {
    const leaving = () => aimAt(key, navigation.getState(), StackActions.pop());
    return {
      isOpen: () => !!leaving(),
      /** Closes this screen and no other. */
      close() {
        const action = leaving();
        if (action) navigation.dispatch(action);
      },
    };
  }, [navigation, key]);
}
