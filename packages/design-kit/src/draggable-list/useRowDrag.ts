import { useRef, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { placeAt } from './rowOrder';

const LANDING = { duration: 150 };

interface Drag {
  key: string;
  /** The position that the row would take if it were released now. */
  to: number;
  isLanding?: boolean;
}

interface Rows {
  /** The rows' keys. Rows may be added or removed during a drag. */
  keys: readonly string[];
  heights: readonly number[];
  move: (from: number, to: number) => void;
}

const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);

/** Moves the dragged row with the finger, while the others make room. */
export function useRowDrag({ keys, heights, move }: Rows) {
  const [held, setHeld] = useState<Drag>();
  const offset = useSharedValue(0);
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));

  const from = held ? keys.indexOf(held.key) : -1;
  const drag = from < 0 ? undefined : held;
  const to = drag?.to ?? -1;
  const top = sum(heights.slice(0, Math.max(from, 0)));
  const others = heights.filter((_, index) => index !== from);

  // A running gesture keeps its callbacks, while the rows may change.
  const latest = useRef({ lift, follow, land, drop });
  latest.current = { lift, follow, land, drop };
  const [calls] = useState(() => ({
    lift: (key: string) => latest.current.lift(key),
    follow: (distance: number) => latest.current.follow(distance),
    land: (isDropped: boolean) => latest.current.land(isDropped),
    drop: () => latest.current.drop(),
  }));

  function lift(key: string) {
    setHeld({ key, to: keys.indexOf(key) });
  }
  function follow(distance: number) {
    const place = placeAt(top + distance, others);
    if (drag && place !== to) setHeld({ ...drag, to: place });
  }
  /**
   * Moves the row to its new position, or back to the old one if the system cancelled the touch.
   */
  function land(isDropped: boolean) {
    if (!drag || drag.isLanding) return;
    const place = isDropped ? to : from;
    setHeld({ ...drag, to: place, isLanding: true });
    offset.value = withTiming(sum(others.slice(0, place)) - top, LANDING, () =>
      scheduleOnRN(calls.drop),
    );
  }
  function drop() {
    setHeld(undefined);
    if (drag && from !== to) move(from, to);
  }

  return {
    drag: drag && {
      from,
      top,
      /** How far another row moves to make room. */
      shiftOf(index: number) {
        const height = heights[from] ?? 0;
        if (index > from && index <= to) return -height;
        return index < from && index >= to ? height : 0;
      },
    },
    lifted,
    gestureFor: (key: string) =>
      Gesture.Pan()
        .enabled(!drag?.isLanding)
        .minDistance(1)
        .onStart(() => {
          offset.value = 0;
          scheduleOnRN(calls.lift, key);
        })
        .onUpdate(({ translationY }) => {
          offset.value = translationY;
          scheduleOnRN(calls.follow, translationY);
        })
        .onFinalize((_, isDropped) => scheduleOnRN(calls.land, isDropped)),
  };
}
