// biome-ignore lint/plugin: useLeaveGuard wraps usePreventRemove for all others
import { NavigationContext, useNavigation, usePreventRemove } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useEffectEvent, useState } from 'react';
import { endUserSession, isNavigationBlocked, whenNavigationUnblocked } from '#core/submission';
import { navigationRef, onPageOpened } from './navigationRef';
import {
  consumePendingDeepLink,
  hasPendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';

/** The newest request to leave, until it is answered or cancelled. */
let latest: object | undefined;
/** The user's answer that it waits for. A newer request shares it, so that no question is asked twice. */
let consent: Promise<boolean> | undefined;
/** How often navigation was reset since the app started. */
let resets = 0;
let isResetting = false;
/** True during a reset: then no screen may prevent its removal. */
export const isResettingNavigation = (): boolean => isResetting;

/**
 * Closes all screens and opens one of the app's three start screens, after a logout, a kick-out or a switch.
 * No guard and no dialog can prevent it. A logout also drops the pending deep link.
 */
export function resetNavigation(to: 'Welcome' | 'Destinations' | 'Main'): void {
  resets += 1;
  latest = undefined;
  consent = undefined;
  if (to === 'Welcome') {
    consumePendingDeepLink();
    // Before the screens close: a confirmation that closes with them doesn't count as read.
    endUserSession();
  }
  // After a crash there is no navigator; the next one starts with the login by itself.
  if (!navigationRef.isReady()) return;
  isResetting = true;
  try {
    navigationRef.resetRoot({ index: 0, routes: [{ name: to }] });
  } finally {
    isResetting = false;
  }
}

/**
 * Whether navigation was reset since this screen was opened. Work that it still has in progress then belongs to
 * another user or business. Always false outside the screens.
 */
export function useWasNavigationReset(): () => boolean {
  const isInScreen = !!useContext(NavigationContext);
  const [before] = useState(() => resets);
  return useCallback(() => isInScreen && resets > before, [isInScreen, before]);
}

type MayLeave = () => Promise<boolean>;
/** The guards of the screens with unsaved changes, the newest last. */
const guards = new Set<MayLeave>();

/**
 * Keeps the user on this screen while `isNeeded`, unless `mayLeave` returns true. Use it instead of
 * `usePreventRemove`, which would also block a logout.
 */
export function useLeaveGuard(isNeeded: boolean, mayLeave: MayLeave): void {
  const navigation = useNavigation();
  usePreventRemove(isNeeded, ({ data }) => {
    const goOn = () => navigation.dispatch(data.action);
    if (isResetting) return goOn();
    const wasOnTop = navigation.isFocused();
    void mayLeave().then((isAllowed) => {
      // A notification may have opened another screen meanwhile, which would be closed instead.
      const isCovered = wasOnTop && !navigation.isFocused();
      if (isAllowed && !isCovered) goOn();
    });
  });
  useSwitchGuard(isNeeded, mayLeave);
}

/** Like `useLeaveGuard`, but only before a switch to another business or profile. */
export function useSwitchGuard(isNeeded: boolean, mayLeave: MayLeave): void {
  const askNow = useEffectEvent(mayLeave);
  useEffect(() => {
    if (!isNeeded) return;
    const guard = () => askNow();
    guards.add(guard);
    return () => void guards.delete(guard);
  }, [isNeeded]);
}

async function askAllGuards() {
  await whenNavigationUnblocked();
  for (const guard of [...guards].reverse()) if (latest && !(await guard())) return false;
  return true;
}

function askForConsent() {
  if (consent) return consent;
  const asked = askAllGuards().finally(() => {
    if (consent === asked) consent = undefined;
  });
  consent = asked;
  return asked;
}

export interface LeaveRequest {
  /**
   * Whether the user may leave. Undefined when the request was cancelled, or replaced by a newer one, a link, a
   * screen that was opened since or a logout: then the caller has nothing left to do.
   */
  answer: Promise<boolean | undefined>;
  cancel(): void;
}

/**
 * Call it before switching to another business or profile: it waits until navigation is unblocked, and asks about
 * unsaved changes. A newer request replaces it.
 */
export function requestToLeave(): LeaveRequest {
  // Replaces a deep link that waits for the same block to end.
  if (isNavigationBlocked()) consumePendingDeepLink();
  const own = {};
  latest = own;
  const isCurrent = () => latest === own;
  const cancel = () => {
    if (isCurrent()) latest = undefined;
  };
  const subscriptions = [onPageOpened(cancel), subscribeToPendingDeepLink(cancel)];
  return {
    answer: askForConsent().then((mayLeave) => {
      for (const unsubscribe of subscriptions) unsubscribe();
      return isCurrent() ? mayLeave : undefined;
    }),
    cancel,
  };
}

/** Whether a switch or a deep link is waiting: it will close this screen before the user can read it. */
export const isNavigationPending = (): boolean => (!!latest && !!consent) || hasPendingDeepLink();

/** Drops the switch or deep link that is waiting, because the user goes on in the current screen. */
export function cancelPendingNavigation() {
  latest = undefined;
  consumePendingDeepLink();
}
