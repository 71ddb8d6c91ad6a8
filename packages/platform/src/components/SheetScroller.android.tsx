import { cloneElement, useMemo, useRef, useState } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDeviceValue } from '../deviceValue';
import { keyboard } from '../keyboard/keyboard';
import { phone } from '../phone/phone';
import { windowSize } from '../window/window';
import type { SheetScrollerProps } from './SheetScroller';

/**
 * Android's sheet intercepts every drag down. While the content is scrolled down, a gesture around it prevents that.
 * `nestedScrollEnabled` is no alternative: the sheet ignores lists that mount late, and can't be dragged by others.
 */
export function SheetScroller({ marginBelow, children }: SheetScrollerProps) {
  const [isScrolled, setScrolled] = useState(false);
  const touch = useRef({ isHeld: false, offset: 0 });
  const gesture = useMemo(() => {
    const content = Gesture.Native()
      .withTestId('sheet-scroller')
      .enabled(isScrolled)
      .disallowInterruption(true)
      .shouldCancelWhenOutside(false)
      .runOnJS(true)
      .onStart(() => {
        touch.current.isHeld = true;
      })
      .onFinalize(() => {
        touch.current.isHeld = false;
        setScrolled(touch.current.offset > 0);
      });
    // The sheet and the content both start after 8 points, but the content counts whole pixels: in a slow
    // drag the sheet would start first.
    const first = Gesture.Pan().enabled(isScrolled).activeOffsetY([-7, 7]).runOnJS(true);
    return Gesture.Simultaneous(first, content);
  }, [isScrolled]);

  const { height } = useDeviceValue(windowSize);
  const { top, bottom } = useSafeAreaInsets();
  const keyboardHeight = useDeviceValue(keyboard.height);
  const [ownHeight, setOwnHeight] = useState(0);
  /** A fitted sheet would grow with its content, which then wouldn't scroll. */
  function limits(below: number) {
    const free = height - top - keyboardHeight;
    // Before Android 11 a sheet moves up only once, by a distance that depends on its height when the
    // keyboard opens. The part that stays behind the keyboard has to be empty: making the sheet lower
    // would only move its top down.
    const raised = Math.max(0, height - ownHeight - below - bottom);
    const covered = keyboardHeight - below - raised;
    return phone.version < 30 && covered > 0
      ? { maxHeight: Math.min(ownHeight - covered, free), marginBottom: covered }
      : { maxHeight: free - below };
  }
  const { onLayout, onScroll, style } = children.props;
  return (
    <GestureDetector gesture={gesture}>
      {cloneElement(children, {
        onScroll(event) {
          const { y } = event.nativeEvent.contentOffset;
          touch.current.offset = y;
          // The gesture stays enabled until the finger is lifted, since the user may scroll down
          // again.
          if (y > 0 || !touch.current.isHeld) setScrolled(y > 0);
          onScroll?.(event);
        },
        onLayout(event) {
          if (marginBelow !== undefined && !keyboard.height.get())
            setOwnHeight(event.nativeEvent.layout.height);
          onLayout?.(event);
        },
        style: marginBelow === undefined ? style : [style, limits(marginBelow)],
      })}
    </GestureDetector>
  );
}
