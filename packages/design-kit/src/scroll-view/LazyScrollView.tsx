import { Children, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView, type ScrollViewProps } from './ScrollView';

/** How many children are added at a time. */
const BATCH_SIZE = 10;

/**
 * A `ScrollView` for a page of many different parts. Each is drawn once it is less than a screen's
 * height away, and stays mounted. Use a `List` for many rows of one kind.
 */
export function LazyScrollView({
  children,
  onLayout,
  onScroll,
  scrollEventThrottle = 16,
  ...scroll
}: ScrollViewProps) {
  const all = Children.toArray(children);
  const [drawn, setDrawn] = useState(BATCH_SIZE);
  const measured = useRef({ offset: 0, view: 0, content: 0 });

  /**
   * Draws the next children when the end of the content is near. All values are along the scroll
   * direction.
   */
  function update(changes: Partial<typeof measured.current>) {
    Object.assign(measured.current, changes);
    const { offset, view, content } = measured.current;
    if (drawn < all.length && content - offset < 2 * view) setDrawn(drawn + BATCH_SIZE);
  }
  return (
    <ScrollView
      {...scroll}
      scrollEventThrottle={scrollEventThrottle}
      onLayout={(event) => {
        onLayout?.(event);
        const { width, height } = event.nativeEvent.layout;
        update({ view: scroll.horizontal ? width : height });
      }}
      onScroll={(event) => {
        onScroll?.(event);
        const { x, y } = event.nativeEvent.contentOffset;
        update({ offset: scroll.horizontal ? x : y });
      }}
    >
      {all.slice(0, drawn)}
      {/* Measures the content. A new element for each batch, since a batch that draws nothing wouldn't
          trigger a layout. It comes last, because sticky headers are given by their index. */}
      <View
        key={drawn}
        style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
        onLayout={({ nativeEvent: { layout } }) =>
          update({ content: scroll.horizontal ? layout.width : layout.height })
        }
      />
    </ScrollView>
  );
}
