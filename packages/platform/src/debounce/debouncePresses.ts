import { useLayoutEffect } from 'react';
import { monotonicClock } from '../clock/monotonicClock';
import { settlingTime } from './settlingTime';

let changedAt = Number.NEGATIVE_INFINITY;

/**
 * Makes buttons and rows ignore presses for a moment. Call it when other content appears under the user's finger,
 * such as a new screen, so that the second tap of a double tap doesn't press that. While the content still moves,
 * pass for how many milliseconds at most in `ahead`: the moment begins after them.
 */
export function debouncePresses(ahead = 0) {
  changedAt = monotonicClock.now() + ahead;
}

/** A press event of React Native. In a browser `window.event` has the time. */
interface Press {
  nativeEvent?: { timestamp?: number; pageX?: number; pageY?: number };
}

/** Presses aren't delivered later than this: by then the system offers to close the app. */
const LATEST_MS = 5000;

/** When the user pressed. A busy app receives the event late. */
export function pressedAt(press?: Press) {
  const receivedAt = monotonicClock.now();
  const { event } = globalThis as { event?: { timeStamp: number } };
  const at = press?.nativeEvent?.timestamp ?? event?.timeStamp ?? receivedAt;
  // A timestamp of another clock would block presses for good.
  return at > receivedAt - LATEST_MS && at < receivedAt ? at : receivedAt;
}

/** A slow double tap or double click ends up to a second after the change. */
const LONGER = 2.5;
/** Taps of a double tap are no further apart, in points. */
const NEAR = 100;
/** Half a keypad key: "Continue" is right below the "0", which may be the next PIN's first digit. */
const HALF_A_KEY = 32;
let lastPosition = { x: 0, y: 0 };

/** A press without a position, such as one by keyboard, counts as one in the same position. */
function positionOf(press?: Press) {
  const { pageX: x = lastPosition.x, pageY: y = lastPosition.y } = press?.nativeEvent ?? {};
  return { x, y };
}
function isNearLast(press?: Press, distance = NEAR) {
  const { x, y } = positionOf(press);
  return Math.hypot(x - lastPosition.x, y - lastPosition.y) < distance;
}

/**
 * Whether a press was meant for the content that is there now. Pass `debouncesLonger` for a button that appears in
 * the place of another one and submits something that the user may not have read yet.
 */
export function acceptsPress(press?: Press, debouncesLonger = false) {
  const debounceMs = settlingTime.get() * (debouncesLonger && isNearLast(press) ? LONGER : 1);
  return pressedAt(press) - changedAt >= debounceMs;
}

/**
 * For the keys of a keypad, which accept digits at once: whether the press is only the second tap of the double
 * tap that has opened the keypad.
 */
export const isSecondTap = (press?: Press) => isNearLast(press, HALF_A_KEY) && !acceptsPress(press);

/** Call it for each accepted press: the next one may be its second tap. */
export function notePress(press?: Press) {
  lastPosition = positionOf(press);
}

/**
 * For a pane, or the stages of a form: debounces presses whenever `stage` changes. Not on unmount: the navigator
 * has debounced them when the screen began to close.
 */
export function useDebouncedPresses(stage: unknown) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another stage is under the finger
  useLayoutEffect(debouncePresses, [stage]);
}

/** For an overlay, such as a dialog: debounces presses when it opens and when it has closed. */
export function useDebouncedPressesAround(shown: unknown) {
  useLayoutEffect(() => {
    if (!shown) return;
    debouncePresses();
    return debouncePresses;
  }, [shown]);
}
