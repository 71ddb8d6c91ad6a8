import { useValtrioTheme } from '@ledgora/design-tokens';
import {
  type NavigationAction,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useMemo } from 'react';
import { useWasNavigationReset } from './leaving';
import { focusedRoutes, hasRouteKey, navigationRef } from './navigationRef';
import { actionForScreen } from './ownScreen';
import type { ResultPage, RouteParams, RouteResults } from './screenProps';

interface Waiting {
  pageName: string;
  callerKey: string;
  /** Delivers the result only after the caller's screen is back and its animation has ended. */
  coordinateAnimation: boolean;
  wasNavigationReset(): boolean;
  resolve(result: object | null): void;
}

/** The callers that wait for a result, by the key of the screen that was opened for it. */
const waiting = new Map<string, Waiting>();
/** Results for callers whose screen isn't focused yet. */
const answered = new Map<Waiting, { result: object; settleMs: number }>();

function deliver() {
  const state = navigationRef.getRootState();
  const focused = focusedRoutes(state).map(({ key }) => key);
  for (const [pageKey, caller] of waiting) {
    if (hasRouteKey(state, caller.callerKey) && !focused.includes(caller.callerKey)) continue;
    waiting.delete(pageKey);
    caller.resolve(null);
  }
  for (const [caller, { result, settleMs }] of answered) {
    if (!hasRouteKey(state, caller.callerKey)) {
      answered.delete(caller);
      caller.resolve(null);
    } else if (focused.includes(caller.callerKey)) {
      answered.delete(caller);
      // After a switch to another business the result means nothing. A user who has only gone back must still learn
      // that a dispute failed.
      setTimeout(() => caller.resolve(caller.wasNavigationReset() ? null : result), settleMs);
    }
  }
}

function answer(pageKey: string, result: object, settleMs: number) {
  const caller = waiting.get(pageKey);
  if (!caller) return;
  waiting.delete(pageKey);
  if (caller.coordinateAnimation) answered.set(caller, { result, settleMs });
  else caller.resolve(result);
}

/** A second call for the same screen cancels the first. */
function cancel(pageName: string) {
  for (const [pageKey, caller] of waiting) {
    if (caller.pageName !== pageName) continue;
    waiting.delete(pageKey);
    caller.resolve(null);
  }
}

interface AskOptions {
  coordinateAnimation?: boolean;
}
/** A screen without parameters can be opened by its name alone. */
type Asked<Name extends ResultPage> = undefined extends RouteParams[Name]
  ? [params?: RouteParams[Name], options?: AskOptions]
  : [params: RouteParams[Name], options?: AskOptions];

/**
 * Opens a screen and returns what the user chooses there, or null if they leave without choosing. A screen that
 * returns a result names itself: `useResultNavigation<'ActivateCard'>()`.
 */
export function useResultNavigation<Own extends ResultPage = never>() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const settleMs = useValtrioTheme().durations.lg;
  const wasNavigationReset = useWasNavigationReset();

  return useMemo(() => {
    function finish(action: NavigationAction, result: object) {
      const aimed = actionForScreen(key, navigation.getState(), action);
      if (!aimed) return;
      answer(key, result, settleMs);
      navigation.dispatch(aimed);
    }
    return {
      navigateWithResult<Name extends ResultPage>(
        name: Name,
        ...[params, { coordinateAnimation = true } = {}]: Asked<Name>
      ): Promise<RouteResults[Name] | null> {
        cancel(name);
        // Subscribed for each call: Android may have recreated the whole app since the last one.
        const stopWatching = navigationRef.addListener('state', deliver);
        return new Promise<RouteResults[Name] | null>((resolve) => {
          (navigation.navigate as (name: string, params?: unknown) => void)(name, params);
          const opened = navigationRef.getRootState()?.routes.at(-1);
          // A route that doesn't exist opens nothing, so no result would ever come.
          if (opened?.name !== name) return resolve(null);
          waiting.set(opened.key, {
            pageName: name,
            callerKey: key,
            coordinateAnimation,
            wasNavigationReset,
            resolve: resolve as Waiting['resolve'],
          });
        }).finally(stopWatching);
      },
      goBackWithResult(result: RouteResults[Own]) {
        finish(StackActions.pop(), result);
      },
      replaceWithResult<Name extends keyof RouteParams>(
        name: Name,
        params: RouteParams[Name],
        result: RouteResults[Own],
      ) {
        finish(StackActions.replace(name, params), result);
      },
    };
  }, [navigation, key, settleMs, wasNavigationReset]);
}
