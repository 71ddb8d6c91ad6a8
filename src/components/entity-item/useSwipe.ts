import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useListInteractionReporter } from '#components/list';

/** Whether a row is swiped open, and what opens and closes it. A new `resetKey` closes it. */
export function useSwipe(hasActions: boolean, resetKey: unknown) {
  const [isSwiped, setSwiped] = useState(false);
  // The swipeable part doesn't report its end when the row loses its actions.
  if (isSwiped && !hasActions) setSwiped(false);
  const swipeable = useRef<SwipeableMethods>(null);
  useListInteractionReporter('swipe', isSwiped);

  const closeSwiped = useEffectEvent(() => {
    if (isSwiped) swipeable.current?.close();
    else swipeable.current?.reset();
  });
  const knownResetKey = useRef(resetKey);
  useEffect(() => {
    if (Object.is(knownResetKey.current, resetKey)) return;
    knownResetKey.current = resetKey;
    closeSwiped();
  }, [resetKey]);

  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const noteSwipe = () => {
    clearTimeout(closing.current);
    setSwiped(true);
  };
  const noteClosed = () => {
    // The tap that closes the row is reported as a press a moment later, and must be ignored.
    closing.current = setTimeout(() => setSwiped(false), 50);
  };
  const open = () => {
    noteSwipe();
    swipeable.current?.openRight();
  };

  // An action that gets the keyboard focus is revealed, so that the user sees what it does.
  const hasOpenedForFocus = useRef(false);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  const showFocused = () => {
    clearTimeout(leaving.current);
    if (isSwiped) return;
    hasOpenedForFocus.current = true;
    open();
  };
  const hideFocused = () => {
    if (!hasOpenedForFocus.current) return;
    // Delayed, since the focus may go on to the next action, which cancels this.
    leaving.current = setTimeout(() => {
      hasOpenedForFocus.current = false;
      swipeable.current?.close();
    });
  };

  return {
    isSwiped,
    open,
    /** Properties of the `Swipeable`. */
    swipeable: {
      ref: swipeable,
      onSwipeableOpenStartDrag: noteSwipe,
      onSwipeableCloseStartDrag: noteSwipe,
      onSwipeableOpen: noteSwipe,
      onSwipeableClose: noteClosed,
    },
    /** Properties of the actions. */
    focus: { onFocus: showFocused, onBlur: hideFocused },
  };
}
