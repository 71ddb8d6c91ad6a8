import { isSecondTap } from '@ledgora/platform';
import { useRef } from 'react';
import type { GestureResponderEvent, LayoutChangeEvent, NativeTouchEvent } from 'react-native';

interface Key {
  disabled: boolean;
  press(): void;
  setHeld(isHeld: boolean): void;
}

const COLUMNS = 3;

export type KeypadFingers = ReturnType<typeof useFingers>;

/**
 * Follows each finger on the keypad. Only one view of the app can be pressed at a time, so that of two
 * thumbs that overlap a `Pressable` loses one.
 */
export function useFingers(keySize: number) {
  const keys = useRef<(Key | null)[]>([]);
  const columnWidth = useRef(0);
  /** The centre of the key that the first finger has touched. */
  const centre = useRef({ x: 0, y: 0 });
  const held = useRef(
    new Map<NativeTouchEvent['identifier'], { place: number; start: NativeTouchEvent }>(),
  );

  /**
   * A browser sends each finger's touches to the key below that finger. A phone sends those of all fingers
   * to the key that the first one has touched, and only of that one does it tell where in the key it is.
   */
  function placeOf(touch: NativeTouchEvent, receiver: number, isFirst: boolean) {
    if (process.env.EXPO_OS === 'web') return receiver;
    if (isFirst) {
      centre.current = {
        x: touch.pageX - touch.locationX + keySize / 2,
        y: touch.pageY - touch.locationY + keySize / 2,
      };
      return receiver;
    }
    const x = touch.pageX - centre.current.x;
    const right = Math.round(x / columnWidth.current);
    const down = Math.round((touch.pageY - centre.current.y) / keySize);
    const column = (receiver % COLUMNS) + right;
    const isOnKey = Math.abs(x - right * columnWidth.current) <= keySize / 2;
    return isOnKey && column >= 0 && column < COLUMNS ? receiver + right + down * COLUMNS : -1;
  }

  /** Returns where the finger has touched the keypad. */
  function release({ identifier }: NativeTouchEvent) {
    const finger = held.current.get(identifier);
    held.current.delete(identifier);
    if (finger) keys.current[finger.place]?.setHeld(false);
    return finger;
  }

  return {
    measure({ nativeEvent }: LayoutChangeEvent) {
      columnWidth.current = nativeEvent.layout.width / COLUMNS;
    },
    refTo: (place: number) => (key: Key | null) => {
      keys.current[place] = key;
    },
    handlersOf: (receiver: number) => ({
      onTouchStart({ nativeEvent }: GestureResponderEvent) {
        const [start] = nativeEvent.changedTouches;
        if (!start) return;
        const place = placeOf(start, receiver, nativeEvent.touches.length === 1);
        const key = keys.current[place];
        if (!key || key.disabled) return;
        held.current.set(start.identifier, { place, start });
        key.setHeld(true);
      },
      onTouchCancel() {
        // A phone names only the finger that has begun to scroll, and says nothing more of the others.
        for (const { start } of held.current.values()) release(start);
      },
      onTouchEnd(event: GestureResponderEvent) {
        // The browser would make a click of the touch.
        event.preventDefault();
        const [end] = event.nativeEvent.changedTouches;
        const finger = end && release(end);
        if (!finger) return;
        const { pageX, pageY } = finger.start;
        const hasSlipped = Math.hypot(end.pageX - pageX, end.pageY - pageY) >= keySize / 2;
        const key = keys.current[finger.place];
        if (key && !key.disabled && !hasSlipped && !isSecondTap({ nativeEvent: end })) key.press();
      },
    }),
  };
}
