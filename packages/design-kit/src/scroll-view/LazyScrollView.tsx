import { Children, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView, type ScrollViewProps } from './ScrollView';

/** So many children are drawn at a time. */
const PORTION = 10;

/**
 * A `ScrollView` for a page of many different parts: each is drawn as soon as it lies less than a
 * screen's height away, and stays. Long rows of one kind belong in a `List`.
 */
export function LazyScrollView({
  children,
  onLayout,
  onScroll,
  scrollEventThrottle = 16,
  ...scroll
}: ScrollViewProps) {
  const all = Children.toArray(children);
  const [drawn, setDrawn] = useState(PORTION);
  const known = useRef({ offset: 0, view: 0, content: 0 });

  /** Along the way of scrolling; what is new is measured once it has been drawn. */
  function look(news: Partial<typeof known.current>) {
    Object.assign(known.current, news);
    const { offset, view, content } = known.current;
    if (drawn < all.length && content - offset < 2 * view) setDrawn(drawn + PORTION);
  }
  return (
    <ScrollView
      {...scroll}
      scrollEventThrottle={scrollEventThrottle}
      onLayout={(event) => {
        onLayout?.(event);
        const { width, height } = event.nativeEvent.layout;
        look({ view: scroll.horizontal ? width : height });
      }}
      onScroll={(event) => {
        onScroll?.(event);
        const { x, y } = event.nativeEvent.contentOffset;
        look({ offset: scroll.horizontal ? x : y });
      }}
    >
      {all.slice(0, drawn)}
      {/* Measured anew with each portion: one that draws nothing leaves the content as long as it was. The
          last, since headers that stay in sight are told by their place. */}
      <View
        key={drawn}
        style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
        onLayout={({ nativeEvent: { layout } }) =>
          look({ content: scroll.horizontal ? layout.width : layout.height })
        }
      />
    </ScrollView>
  );
}
