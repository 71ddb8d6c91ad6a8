import { LegendList } from '@legendapp/list/react-native';
import { useEffect, useEffectEvent } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { AnimatedListProps } from './AnimatedList';
import { onDrag } from './onDrag';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * In a browser the list only reports its scroll position. Drags and changes of size are observed
 * here.
 */
export function AnimatedList<Item>({
  ref,
  scrollOffset,
  testID,
  onScroll,
  onContentSizeChange,
  onScrollBeginDrag,
  onScrollEndDrag,
  onMomentumScrollEnd,
  ...list
}: AnimatedListProps<Item>) {
  const eventAt = (y: number, velocity?: number) =>
    ({
      nativeEvent: { contentOffset: { x: 0, y }, velocity: { x: 0, y: velocity ?? 0 } },
    }) as ScrollEvent;
  const begin = useEffectEvent((y: number) => onScrollBeginDrag?.(eventAt(y)));
  const end = useEffectEvent((y: number, velocity: number) =>
    onScrollEndDrag?.(eventAt(y, velocity)),
  );
  const rest = useEffectEvent((y: number) => onMomentumScrollEnd?.(eventAt(y)));
  const measure = useEffectEvent((content: Element) =>
    onContentSizeChange?.(content.clientWidth, content.clientHeight),
  );
  useEffect(() => {
    const scroller = ref.current?.getScrollableNode?.() as HTMLElement | undefined;
    const content = scroller?.lastElementChild;
    if (!scroller || !content) return;
    const size = new ResizeObserver(() => measure(content));
    size.observe(content);
    const stopDrags = onDrag(scroller, {
      begin: (y) => begin(y),
      end: (y, velocity) => end(y, velocity),
      rest: (y) => rest(y),
    });
    return () => {
      size.disconnect();
      stopDrags();
    };
  }, [ref]);

  return (
    <LegendList
      {...list}
      {...{ 'data-testid': testID }}
      ref={ref}
      onScroll={(event) => {
        scrollOffset.value = event.nativeEvent.contentOffset.y;
        onScroll?.(event);
      }}
    />
  );
}
