import { keyboard } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';

const SETTLE_DELAY = 100;

/** The final height of the keyboard when it last opened in this orientation. */
let settled: { height: number; isPortrait: boolean } | undefined;

/**
 * Reports the final height of the keyboard, not each step of its animation, which would make the
 * page jump.
 */
export function useKivaroAnimatedKeyboardHeight(onKeyboardChange: (height: number) => void) {
  const { width, height: windowHeight } = useWindowDimensions();
  const isPortrait = windowHeight > width;
  const report = useEffectEvent(onKeyboardChange);

  useEffect(() => {
    if (settled?.isPortrait !== isPortrait) settled = undefined;
    let reported = 0;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const reportChange = (height: number) => {
      if (height === reported) return;
      reported = height;
      report(height);
    };
    const follow = (height: number) => {
      clearTimeout(timer);
      if (height === 0) return reportChange(0);
      if (reported === 0) reportChange(settled?.height ?? Math.floor(height));
      timer = setTimeout(() => {
        settled = { height, isPortrait };
        reportChange(height);
      }, SETTLE_DELAY);
    };
    follow(keyboard.height.get());
    const unsubscribe = keyboard.height.subscribe(() => follow(keyboard.height.get()));
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [isPortrait]);
}
