import { useLayoutEffect } from 'react';
import { monotonicClock } from '../clock/monotonicClock';
import { settlingTime } from './settlingTime';

let changedAt = Number.NEGATIVE_INFINITY;

/**
 * To be called when something else stands under the person's finger, such as a new screen, or the one
 * below a screen that has gone. For a moment buttons and rows then take no presses.
 */
export function settle() {
  changedAt = monotonicClock.now();
}

export const isSettled = () => monotonicClock.now() - changedAt >= settlingTime.get();

/**
 * For a pane, or the stages of a form: presses rest for a moment whenever `stage` changes. Not when it
 * has gone: that a screen leaves is known by then, and its way out would make people wait twice.
 */
export function useSettling(stage: unknown) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another stage stands under the finger
  useLayoutEffect(settle, [stage]);
}

/** For what lies over the screens, such as a dialog: presses also rest when it has gone. */
export function useSettlingAround(shown: unknown) {
  useLayoutEffect(() => {
    if (!shown) return;
    settle();
    return settle;
  }, [shown]);
}
