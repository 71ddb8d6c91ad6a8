import { isSecondTap, pressedAt } from '@ledgora/platform';
import { useRef } from 'react';
import type { GestureResponderEvent, LayoutChangeEvent, NativeTouchEvent } from 'react-native';

interface Key {
  disabled: boolean;
  press(): void;
  setHeld(isHeld: boolean): void;
}

const COLUMNS = 3;
/** A finger that stays down longer than this while another one types is the hand that holds the phone. */
const RESTING_MS = 1000;

export type KeypadFingers = ReturnType<typeof useFingers>;

/**
 * Follows each finger on the keypad. Only one view of the app can be pressed at a time, so that of two
 * thumbs that overlap a `Pressable` loses one.
 */
export function useFingers(keySize: number) {
  const keys = useRef<(Key | null)[]>([]);
  const columnWidth = useRef(0);
  /** Where the keypad begins on the page. */
  const corner = useRef({ x: 0, y: 0 });
  /** The fingers on keys, in the order in which they came. */
  const held = useRef(
    new Map<
      NativeTouchEvent['identifier'],
      { place: number; start: NativeTouchEvent; startedAt: number }
    >(),
  );

  /**
   * A browser sends each finger's touches to the key below that finger. A phone sends those of all fingers
   * to the view that the first one has touched, and only of that one does it tell where in the view it is.
   * Without a `receiver` that view is the keypad itself, beside its keys.
   */
  function placeOf(touch: NativeTouchEvent, isFirst: boolean, receiver?: number) {
    if (process.env.EXPO_OS === 'web') return receiver;
    if (isFirst) {
      const key = receiver === undefined ? { x: 0, y: 0 } : cornerOf(receiver);
      corner.current = {
        x: touch.pageX - touch.locationX - key.x,
        y: touch.pageY - touch.locationY - key.y,
      };
      return receiver;
    }
    const x = touch.pageX - corner.current.x;
    const y = touch.pageY - corner.current.y;
    const column = Math.floor(x / columnWidth.current);
    const place = Math.floor(y / keySize) * COLUMNS + column;
    const inKey = x - cornerOf(place).x;
    return column >= 0 && column < COLUMNS && inKey >= 0 && inKey < keySize ? place : undefined;
  }
  const cornerOf = (place: number) => ({
    x: ((place % COLUMNS) + 0.5) * columnWidth.current - keySize / 2,
    y: Math.floor(place / COLUMNS) * keySize,
  });

  function release(identifier: NativeTouchEvent['identifier']) {
    const finger = held.current.get(identifier);
    held.current.delete(identifier);
    if (finger) keys.current[finger.place]?.setHeld(false);
  }
  function releaseAll() {
    for (const identifier of held.current.keys()) release(identifier);
  }

  return {
    measure({ nativeEvent }: LayoutChangeEvent) {
      columnWidth.current = nativeEvent.layout.width / COLUMNS;
    },
    refTo: (place: number) => (key: Key | null) => {
      keys.current[place] = key;
    },
    handlersOf: (receiver?: number) => ({
      onTouchStart(event: GestureResponderEvent) {
        // A key has already handled its own.
        if (receiver === undefined && event.target !== event.currentTarget) return;
        const { touches, changedTouches } = event.nativeEvent;
        const [start] = changedTouches;
        if (!start) return;
        const isFirst = touches.length === 1;
        if (isFirst) releaseAll();
        const place = placeOf(start, isFirst, receiver);
        const key = place !== undefined && keys.current[place];
        if (!key || key.disabled) return;
        const startedAt = pressedAt({ nativeEvent: start });
        held.current.set(start.identifier, { place, start, startedAt });
        key.setHeld(true);
      },
      // A phone names only the finger that has begun to scroll, and says nothing more of the others.
      onTouchCancel: releaseAll,
      onTouchEnd(event: GestureResponderEvent) {
        // The browser would make a click of the touch.
        event.preventDefault();
        const { touches, changedTouches } = event.nativeEvent;
        const [end] = changedTouches;
        if (!end || !held.current.has(end.identifier)) return;
        // Whoever types "10" with two thumbs may lift the second one first.
        for (const [identifier, { place, start, startedAt }] of held.current) {
          const isEnd = identifier === end.identifier;
          // A browser's list of touches is no array.
          const now = isEnd ? end : [...touches].find((touch) => touch.identifier === identifier);
          release(identifier);
          const key = keys.current[place];
          const hasSlipped =
            !now || Math.hypot(now.pageX - start.pageX, now.pageY - start.pageY) >= keySize / 2;
          const isResting = !isEnd && pressedAt({ nativeEvent: end }) - startedAt > RESTING_MS;
          const isMeant = !hasSlipped && !isResting && !isSecondTap({ nativeEvent: now });
          if (key && !key.disabled && isMeant) key.press();
          if (isEnd) break;
        }
      },
    }),
  };
}
