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
 * For a pane, or the stages of a form: presses rest for a moment whenever `stage` changes, and when it
 * has gone. Null stands for nothing. Screens, sheets, dialogs and menus do this by themselves.
 */
export function useSettling(stage: unknown) {
  useLayoutEffect(() => {
    if (stage === null) return;
    settle();
    return settle;
  }, [stage]);
}
