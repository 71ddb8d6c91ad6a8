import { Box, List, type ListHandle, type ListProps, ReanimatedBox } from '@ledgora/design-kit';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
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
  /** Shown above the items until the user scrolls it away. */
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

/** By then a phone has drawn the content in its new height. */
const RESIZE_MS = 300;

/**
 * A list below a hero that stays in its place, and fades and shrinks while the list scrolls over
 * it. The list never rests half way: the hero is either shown or hidden.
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
  /**
   * Lets the user scroll the hero away even if the list is only a little too long for the screen.
   */
  const roomBelow = geometry.isScrollable
    ? Math.max(0, containerHeight + geometry.hiddenOffset - contentHeight)
    : 0;
  const [snap] = useState(() =>
    createHeroSnap((offset) => list.current?.scrollToOffset(offset, true)),
  );

  const settle = useEffectEvent(() => snap.onResize(scrollY.value, geometry));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a row that leaves can move the list
  useEffect(() => {
    const settling = setTimeout(settle, RESIZE_MS);
    return () => clearTimeout(settling);
  }, [contentHeight]);

  const heroHiddenScrollY = useDerivedValue(() => Math.max(topInset + 1, heroHeightShared.value));
  const heroStyle = useAnimatedStyle(() => {
    const range = [listInsetTop, heroHiddenScrollY.value];
    const between = (shown: number, hidden: number) =>
      interpolate(scrollY.value, range, [shown, hidden], Extrapolation.CLAMP);
    const opacity = between(1, 0);
    return {
      opacity,
      // The hidden hero lies behind the gaps between cards, where the user could press it unseen.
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
        // The list may clip what a row draws outside its bounds: the insets leave room for shadows.
        renderItem={(row) => (
          <Box style={{ paddingHorizontal: horizontalInset, paddingVertical: gap / 2 }}>
            {renderItem(row)}
          </Box>
        )}
        scrollOffset={scrollY}
        scrollEventThrottle={16}
        maintainVisibleContentPosition={false}
        showsVerticalScrollIndicator={false}
        // Until the hero has been measured, the items would appear in its place.
        style={{ opacity: heroHeight > 0 ? 1 : 0 }}
        contentContainerStyle={{
          flexGrow: 1,
          paddingTop: topInset,
          paddingBottom: listInsetBottom - gap / 2,
        }}
        onContentSizeChange={(_width, height) => {
          const own = height - roomBelow;
          // Rounding may change the height by a point, which would change the room below, and so on
          // for ever.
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
          // In a browser the list doesn't count a margin as part of its header, and scrolls less far.
          <Box style={{ paddingBottom: listInsetTop - gap / 2 }}>
            <ReanimatedBox
              testID="hero-snap-list-hero"
              style={heroStyle}
              onLayout={({ nativeEvent }) => {
                heroHeightShared.value = nativeEvent.layout.height;
                setHeroHeight(nativeEvent.layout.height);
              }}
            >
              {hero}
            </ReanimatedBox>
          </Box>
        }
        ListFooterComponent={<Box style={{ height: roomBelow }} />}
      />
    </Box>
  );
}

/** Keeps the items unchanged during pull-to-refresh. */
function usePullToRefreshSync<Data>({ data, refreshing }: { data: Data; refreshing: boolean }) {
  const displayedData = useRef(data);
  if (!refreshing) displayedData.current = data;
  return displayedData.current;
}
