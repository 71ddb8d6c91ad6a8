import { useRef, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { placeAt } from './rowOrder';

const LANDING = { duration: 150 };

interface Drag {
  /** The row's place before, and the one that it would take now. */
  from: number;
  to: number;
  isLanding?: boolean;
}

interface Rows {
  heights: readonly number[];
  move: (from: number, to: number) => void;
}

const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);

/** Follows the finger with one of the rows, while the others make room. */
export function useRowDrag({ heights, move }: Rows) {
  const [drag, setDrag] = useState<Drag>();
  const offset = useSharedValue(0);
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));

  const { from = -1, to = -1 } = drag ?? {};
  const top = sum(heights.slice(0, Math.max(from, 0)));
  const others = heights.filter((_, index) => index !== from);

  // The gesture's own callbacks stay the same while the rows change.
  const latest = useRef({ lift, follow, land, drop });
  latest.current = { lift, follow, land, drop };
  const [calls] = useState(() => ({
    lift: (index: number) => latest.current.lift(index),
    follow: (distance: number) => latest.current.follow(distance),
    land: () => latest.current.land(),
    drop: () => latest.current.drop(),
  }));

  function lift(index: number) {
    setDrag({ from: index, to: index });
  }
  function follow(distance: number) {
    const place = placeAt(top + distance, others);
    if (drag && place !== to) setDrag({ from, to: place });
  }
  function land() {
    if (!drag || drag.isLanding) return;
    setDrag({ ...drag, isLanding: true });
    offset.value = withTiming(sum(others.slice(0, to)) - top, LANDING, () =>
      scheduleOnRN(calls.drop),
    );
  }
  function drop() {
    setDrag(undefined);
    if (drag && from !== to) move(from, to);
  }

  return {
    drag: drag && {
      from,
      top,
      /** How far another row moves out of the way. */
      shiftOf(index: number) {
        const height = heights[from] ?? 0;
        if (index > from && index <= to) return -height;
        return index < from && index >= to ? height : 0;
      },
    },
    lifted,
    gestureFor: (index: number) =>
      Gesture.Pan()
        .enabled(!drag?.isLanding)
        .minDistance(1)
        .onStart(() => {
          offset.value = 0;
          scheduleOnRN(calls.lift, index);
        })
        .onUpdate(({ translationY }) => {
          offset.value = translationY;
          scheduleOnRN(calls.follow, translationY);
        })
        .onFinalize(() => scheduleOnRN(calls.land)),
  };
}
