import { HeaderShownContext } from '@react-navigation/elements';
import { type ComponentRef, useContext, useRef, useState } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
  ScrollViewProps,
} from 'react-native';
import { useScreenRef } from './screenRef';
import type { TopShadowHandle } from './TopShadow';

export type ScrollViewInstance = ComponentRef<typeof ScrollView>;
type Passed = Pick<ScrollViewProps, 'onLayout' | 'onScroll' | 'scrollEventThrottle'>;

/** Shows a shadow at the top while content is scrolled below the header. */
export function useHeaderShadow(asked: boolean | undefined, passed: Passed) {
  const hasHeader = useContext(HeaderShownContext);
  const screen = useScreenRef();
  const scroller = useRef<ScrollViewInstance>(null);
  const shadow = useRef<TopShadowHandle>(null);
  const [isAtTop, setAtTop] = useState(false);
  const isUsed = asked ?? (hasHeader && isAtTop);

  function onLayout(event: LayoutChangeEvent) {
    passed.onLayout?.(event);
    const tops: { screen?: number; own?: number } = {};
    const compare = (place: keyof typeof tops) => (_x: number, top: number) => {
      tops[place] = top;
      // The two positions arrive separately. Until both are known, a visible shadow must stay.
      if (tops.own !== undefined && tops.screen !== undefined) setAtTop(tops.own === tops.screen);
    };
    screen?.current?.measureInWindow(compare('screen'));
    scroller.current?.measureInWindow(compare('own'));
  }

  function onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
    passed.onScroll?.(event);
    shadow.current?.setVisible(event.nativeEvent.contentOffset.y > 0);
  }

  return {
    scroller,
    shadow,
    isUsed,
    // Reports every frame, or the shadow would appear late.
    props: isUsed ? { onLayout, onScroll, scrollEventThrottle: 1 } : { ...passed, onLayout },
  };
}
