import { useValtrioTheme } from '@ledgora/design-tokens';
import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useMemo } from 'react';
import { focusedRouteKeys, hasRouteKey, navigationRef } from './navigationRef';
import type { ResultPage, RouteParams, RouteResults } from './screenProps';

interface Waiting {
  callerKey: string;
  /** Waits until the caller is on screen again and has stopped moving. */
  coordinateAnimation: boolean;
  resolve(result: object | null): void;
}

/** Who waits for which route's result. */
const waiting = new Map<string, Waiting>();
/** Results on their way to callers that aren't on screen yet. */
const answered = new Map<Waiting, { result: object; settleMs: number }>();

function settle() {
  const state = navigationRef.getRootState();
  const focused = focusedRouteKeys(state);
  for (const [name, caller] of waiting) {
    if (hasRouteKey(state, caller.callerKey) && !focused.includes(caller.callerKey)) continue;
    waiting.delete(name);
    caller.resolve(null);
  }
  for (const [caller, { result, settleMs }] of answered) {
    if (!hasRouteKey(state, caller.callerKey)) {
      answered.delete(caller);
      caller.resolve(null);
    } else if (focused.includes(caller.callerKey)) {
      answered.delete(caller);
      setTimeout(() => caller.resolve(result), settleMs);
    }
  }
}
navigationRef.addListener('state', settle);

function answer(name: string, result: object, settleMs: number) {
  const caller = waiting.get(name);
  if (!caller) return;
  waiting.delete(name);
  if (caller.coordinateAnimation) answered.set(caller, { result, settleMs });
  else caller.resolve(result);
}

interface AskOptions {
  coordinateAnimation?: boolean;
}
/** A page without parameters can be opened by its name alone. */
type Asked<Name extends ResultPage> = undefined extends RouteParams[Name]
  ? [params?: RouteParams[Name], options?: AskOptions]
  : [params: RouteParams[Name], options?: AskOptions];

/**
 * Opens a page for what the person chooses there, or null when they leave without choosing. A page
 * that returns something names itself: `useResultNavigation<'ActivateCard'>()`.
 */
export function useResultNavigation<Own extends ResultPage = never>() {
  const navigation = useNavigation();
  const { key, name: ownName } = useRoute();
  const settleMs = useValtrioTheme().durations.lg;

  return useMemo(() => {
    const isOpen = () => !!navigation.getState()?.routes.some((route) => route.key === key);
    return {
      navigateWithResult<Name extends ResultPage>(
        name: Name,
        ...[params, { coordinateAnimation = true } = {}]: Asked<Name>
      ): Promise<RouteResults[Name] | null> {
        waiting.get(name)?.resolve(null);
        return new Promise((resolve) => {
          waiting.set(name, {
            callerKey: key,
            coordinateAnimation,
            resolve: resolve as Waiting['resolve'],
          });
          (navigation.navigate as (name: string, params?: unknown) => void)(name, params);
          // A route that doesn't exist opens nothing, and nothing would ever come back from it.
          if (navigation.isFocused()) settle();
        });
      },
      goBackWithResult(result: RouteResults[Own]) {
        // A screen that was closed while it still worked must not close the one below it.
        if (!isOpen()) return;
        answer(ownName, result, settleMs);
        navigation.goBack();
      },
      replaceWithResult<Name extends keyof RouteParams>(
        name: Name,
        params: RouteParams[Name],
        result: RouteResults[Own],
      ) {
        if (!isOpen()) return;
        answer(ownName, result, settleMs);
        navigation.dispatch({ ...StackActions.replace(name, params), source: key });
      },
    };
  }, [navigation, key, ownName, settleMs]);
}
