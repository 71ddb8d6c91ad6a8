import { Box, List, type ListHandle, type ListProps, ReanimatedBox } from '@ledgora/design-kit';
import { type ReactNode, useRef, useState } from 'react';
import {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';
import { createHeroSnap } from './heroSnap';

interface HeroSnapListProps<Item>
  extends Pick<
    ListProps<Item>,
    | 'data'
    | 'renderItem'
    | 'keyExtractor'
    | 'getItemType'
    | 'estimatedItemSize'
    | 'ListEmptyComponent'
    | 'refreshControl'
    | 'viewabilityConfig'
    | 'onViewableItemsChanged'
  > {
  /** Stands above the items, and gives way to them. */
  hero: ReactNode;
  topInset?: number;
  horizontalInset?: number;
  /** The space between the hero and the items. */
  listInsetTop?: number;
  listInsetBottom?: number;
  /** The space between two items. */
  gap?: number;
  refreshing?: boolean;
}

/**
 * A list below a hero that stays in its place, fades and shrinks while the list is scrolled over it.
 * Nothing rests half way: the hero is shown or gone.
 */
export function HeroSnapList<Item>({
  hero,
  topInset = 0,
  horizontalInset = 0,
  listInsetTop = 0,
  listInsetBottom = 0,
  gap = 0,
  data,
  renderItem,
  refreshing = false,
  ...rows
}: HeroSnapListProps<Item>) {
  const displayedData = usePullToRefreshSync({ data, refreshing });
  const list = useRef<ListHandle>(null);
  const scrollY = useSharedValue(0);
  const heroHeightShared = useSharedValue(0);
  const [heroHeight, setHeroHeight] = useState(0);
  const [containerHeight, setContainerHeight] = useState(0);
  /** The height of the content itself, without the room below. */
  const [contentHeight, setContentHeight] = useState(0);

  const geometry = {
    hiddenOffset: Math.max(topInset + 1, heroHeight),
    isScrollable: contentHeight > containerHeight,
  };
  /** However little there is to scroll, the hero can be scrolled away. */
  const roomBelow = geometry.isScrollable
    ? Math.max(0, containerHeight + geometry.hiddenOffset - contentHeight)
    : 0;
  const [snap] = useState(() =>
    createHeroSnap((offset) => list.current?.scrollToOffset(offset, true)),
  );

  const heroHiddenScrollY = useDerivedValue(() => Math.max(topInset + 1, heroHeightShared.value));
  const heroStyle = useAnimatedStyle(() => {
    const range = [listInsetTop, heroHiddenScrollY.value];
    const between = (shown: number, hidden: number) =>
      interpolate(scrollY.value, range, [shown, hidden], Extrapolation.CLAMP);
    const opacity = between(1, 0);
    return {
      opacity,
      // Between two cards a finger could press what nobody sees.
      pointerEvents: opacity > 0 ? 'auto' : 'none',
      transform: [{ translateY: Math.max(scrollY.value, 0) }, { scale: between(1, 0.85) }],
    };
  });

  return (
    <Box
      flex={1}
      testID="hero-snap-list-container"
      onLayout={({ nativeEvent }) => setContainerHeight(nativeEvent.layout.height)}
    >
      <List
        {...rows}
        ref={list}
        testID="hero-snap-list-list"
        data={displayedData}
        // The list may cut off what stands out of a row: its insets are room for the shadows.
        renderItem={(row) => (
          <Box style={{ paddingHorizontal: horizontalInset, paddingVertical: gap / 2 }}>
            {renderItem(row)}
          </Box>
        )}
        scrollOffset={scrollY}
        scrollEventThrottle={16}
        maintainVisibleContentPosition={false}
        showsVerticalScrollIndicator={false}
        // Before the hero has been measured, the items would stand in its place.
        style={{ opacity: heroHeight > 0 ? 1 : 0 }}
        contentContainerStyle={{
          flexGrow: 1,
          paddingTop: topInset,
          paddingBottom: listInsetBottom - gap / 2,
        }}
        onContentSizeChange={(_width, height) => {
          const own = height - roomBelow;
          // What is only rounded differently would change the room, and that the rounding, for ever.
          setContentHeight((known) => (Math.abs(own - known) > 1 ? own : known));
        }}
        onScrollBeginDrag={snap.onDragStart}
        onScrollEndDrag={({ nativeEvent: { contentOffset, velocity } }) =>
          snap.onDragEnd(contentOffset.y, velocity?.y ?? 0, geometry)
        }
        onMomentumScrollEnd={({ nativeEvent }) =>
          snap.onMomentumEnd(nativeEvent.contentOffset.y, geometry)
        }
        ListHeaderComponent={
          <ReanimatedBox
            testID="hero-snap-list-hero"
            style={[{ marginBottom: listInsetTop - gap / 2 }, heroStyle]}
            onLayout={({ nativeEvent }) => {
              heroHeightShared.value = nativeEvent.layout.height;
              setHeroHeight(nativeEvent.layout.height);
            }}
          >
            {hero}
          </ReanimatedBox>
        }
        ListFooterComponent={<Box style={{ height: roomBelow }} />}
      />
    </Box>
  );
}

/** While a pull refreshes them, the items stay what they were. */
function usePullToRefreshSync<Data>({ data, refreshing }: { data: Data; refreshing: boolean }) {
  const displayedData = useRef(data);
  if (!refreshing) displayedData.current = data;
  return displayedData.current;
}
