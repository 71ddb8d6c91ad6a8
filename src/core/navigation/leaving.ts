// biome-ignore lint/plugin: the guard for all others is made here
import { NavigationContext, useNavigation, usePreventRemove } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useEffectEvent, useState } from 'react';
import { endPresence, isHeldUp, nothingHoldsUp } from '#core/submission';
import { navigationRef, onPageOpened } from './navigationRef';
import {
  consumePendingDeepLink,
  hasPendingDeepLink,
  subscribeToPendingDeepLink,
} from './pendingDeepLink';

/** The newest wish to leave everything, until something has come of it. */
let wish: object | undefined;
/** What it waits for. A newer wish goes on waiting for the same: nobody is asked the same twice. */
let consent: Promise<boolean> | undefined;
/** How often everything has been left since the app started. */
let departures = 0;
let isLeaving = false;
/** True while everything is left: then nothing may keep its screen. */
export const isLeavingEverything = (): boolean => isLeaving;

/**
 * Closes every page for one of the app's three beginnings: after a logout, a kick-out or a switch.
 * No guard and no dialog can refuse it. A logout also forgets the page that waits to be opened.
 */
export function leaveEverything(to: 'Welcome' | 'Destinations' | 'Main'): void {
  departures += 1;
  wish = undefined;
  consent = undefined;
  if (to === 'Welcome') {
    consumePendingDeepLink();
    // Before the pages go: a confirmation that closes with them may not have been read.
    endPresence();
  }
  // After a fault no navigator stands; the next one begins with the login by itself.
  if (!navigationRef.isReady()) return;
  isLeaving = true;
  try {
    navigationRef.resetRoot({ index: 0, routes: [{ name: to }] });
  } finally {
    isLeaving = false;
  }
}

/**
 * Whether everything has been left since this screen was opened. What it still works on then belongs to
 * another person or business than the present one. Always false outside the screens.
 */
export function useHasLeftEverything(): () => boolean {
  const isInScreen = !!useContext(NavigationContext);
  const [before] = useState(() => departures);
  return useCallback(() => isInScreen && departures > before, [isInScreen, before]);
}

type Ask = () => Promise<boolean>;
/** The questions of the screens that hold something unsaved, the newest last. */
const questions = new Set<Ask>();

/**
 * Keeps the person on this screen while `isNeeded`, unless `ask` answers that they may go. Takes the
 * place of `usePreventRemove`, which would also keep somebody who is logged out.
 */
export function useLeaveGuard(isNeeded: boolean, ask: Ask): void {
  const navigation = useNavigation();
  usePreventRemove(isNeeded, ({ data }) => {
    const goOn = () => navigation.dispatch(data.action);
    if (isLeaving) return goOn();
    const wasOnTop = navigation.isFocused();
    void ask().then((mayLeave) => {
      // A notification may have opened another page meanwhile, which a step back would close instead.
      const isCovered = wasOnTop && !navigation.isFocused();
      if (mayLeave && !isCovered) goOn();
    });
  });

  const askNow = useEffectEvent(ask);
  useEffect(() => {
    if (!isNeeded) return;
    const question = () => askNow();
    questions.add(question);
    return () => void questions.delete(question);
  }, [isNeeded]);
}

async function askAll() {
  await nothingHoldsUp();
  for (const question of [...questions].reverse()) if (wish && !(await question())) return false;
  return true;
}

function askForConsent() {
  if (consent) return consent;
  const asked = askAll().finally(() => {
    if (consent === asked) consent = undefined;
  });
  consent = asked;
  return asked;
}

export interface LeaveWish {
  /**
   * Whether they may leave. Nothing when the wish has been taken back, or when something else has taken
   * its place: another wish, a link, a page that was opened since, a logout. Then nothing is left to be
   * done about it.
   */
  answer: Promise<boolean | undefined>;
  takeBack(): void;
}

/**
 * Comes before a switch that the person wants: waits for what is being sent, until they have read how
 * it went, and asks about everything unsaved. A newer wish takes its place.
 */
export function wishToLeave(): LeaveWish {
  // A link that waits for the same was wanted before.
  if (isHeldUp()) consumePendingDeepLink();
  const own = {};
  wish = own;
  const isWanted = () => wish === own;
  const takeBack = () => {
    if (isWanted()) wish = undefined;
  };
  const ends = [onPageOpened(takeBack), subscribeToPendingDeepLink(takeBack)];
  return {
    answer: askForConsent().then((mayLeave) => {
      for (const end of ends) end();
      return isWanted() ? mayLeave : undefined;
    }),
    takeBack,
  };
}

/** Whether a switch or a link waits: what only this page shows would go unread. */
export const isWantedElsewhere = (): boolean => (!!wish && !!consent) || hasPendingDeepLink();

/** The person goes on where they are: nothing that has waited leads them away any more. */
export function stayHere() {
  wish = undefined;
  consumePendingDeepLink();
}
