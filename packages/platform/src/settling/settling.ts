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

/** As a phone tells of it. In a browser the page's present event knows more. */
interface Press {
  nativeEvent?: { timestamp?: number; pageX?: number; pageY?: number };
}

/** No busy app hears later of a press: by then the phone offers to close it. */
const LATEST_MS = 5000;

/** When the finger pressed, which a busy app hears of late. */
export function pressedAt(press?: Press) {
  const heardAt = monotonicClock.now();
  const { event } = globalThis as { event?: { timeStamp: number } };
  const at = press?.nativeEvent?.timestamp ?? event?.timeStamp ?? heardAt;
  // The time of another clock would keep presses away for good.
  return at > heardAt - LATEST_MS && at < heardAt ? at : heardAt;
}

/** An unhurried second tap, or the second click of a slow pair, comes up to a second after the change. */
const LONGER = 2.5;
/** And no further from the first one, in points: whoever moves the finger means what stands there. */
const NEAR = 100;
/** Half a key: the finger also goes from "Continue" to the "0" above it, to type the next PIN. */
const HALF_A_KEY = 32;
let lastPlace = { x: 0, y: 0 };

/** A press without a place, such as a key's, counts as one in the same place. */
function placeOf(press?: Press) {
  const { pageX: x = lastPlace.x, pageY: y = lastPlace.y } = press?.nativeEvent ?? {};
  return { x, y };
}
function isNearLast(press?: Press, distance = NEAR) {
  const { x, y } = placeOf(press);
  return Math.hypot(x - lastPlace.x, y - lastPlace.y) < distance;
}

/**
 * Whether a press may have been meant for what stands there now. `restsLonger`: for a button that sends or
 * leads on what nobody may have read yet, where another one has just been pressed.
 */
export function isSettled(press?: Press, restsLonger = false) {
  const rest = settlingTime.get() * (restsLonger && isNearLast(press) ? LONGER : 1);
  return pressedAt(press) - changedAt >= rest;
}

/**
 * For the keys of a keypad, which lose no digit of who types at once: whether it only repeats the press
 * that has led here.
 */
export const isSecondTap = (press?: Press) => isNearLast(press, HALF_A_KEY) && !isSettled(press);

/** To be called for a press that counts: the next one may be its second tap. */
export function notePress(press?: Press) {
  lastPlace = placeOf(press);
}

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
