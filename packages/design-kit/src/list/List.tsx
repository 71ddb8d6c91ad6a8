import { AnimatedList } from '@ledgora/platform/components';
import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { type ReactElement, type Ref, useImperativeHandle, useRef } from 'react';
import {
  type RefreshControlProps,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useRowsOfKinds } from './createListItemProvider';

export interface ListHandle {
  getScrollOffset(): number;
  /** The room above the first row: the content's top padding and the header. */
  getFirstItemOffset(): number;
  getFirstVisibleIndex(): number;
  getLastVisibleIndex(): number;
  /** `y` is relative to the first row. */
  getLayout(index: number): { x: number; y: number; height: number } | undefined;
  scrollToOffset(offset: number, animated?: boolean): void;
}

export interface ListProps<Item>
  extends Pick<
    ScrollViewProps,
    | 'onScroll'
    | 'onScrollBeginDrag'
    | 'onScrollEndDrag'
    | 'onMomentumScrollEnd'
    | 'onContentSizeChange'
    | 'scrollEventThrottle'
    | 'showsVerticalScrollIndicator'
    | 'keyboardShouldPersistTaps'
    | 'keyboardDismissMode'
    | 'testID'
    | 'accessibilityLabel'
  > {
  ref?: Ref<ListHandle>;
  data: readonly Item[];
  renderItem(row: { item: Item; index: number }): ReactElement | null;
  keyExtractor?: (item: Item, index: number) => string;
  /** Rows of the same type reuse each other's elements. */
  getItemType?: (item: Item, index: number) => string;
  estimatedItemSize?: number;
  /** Keeps the visible rows in place when a row above them changes its height. On by default. */
  maintainVisibleContentPosition?: boolean;
  /** When the data change, a visible row for which this returns true stays where it is. */
  staysInPlace?: (item: Item) => boolean;
  /**
   * Receives the scroll position, for animations. In a browser, drag events are only sent with it.
   */
  scrollOffset?: SharedValue<number>;
  /** The indices of rows that stick to the top while the rows that follow them are visible. */
  stickyHeaderIndices?: number[];
  /** Redraws the rows although the data are the same. */
  extraData?: unknown;
  shadow?: boolean;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  refreshControl?: ReactElement<RefreshControlProps>;
  ListHeaderComponent?: ReactElement | null;
  ListFooterComponent?: ReactElement | null;
  ListEmptyComponent?: ReactElement | null;
  ItemSeparatorComponent?: () => ReactElement;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  onViewableItemsChanged?: (change: {
    viewableItems: { item: Item; index: number; isViewable: boolean }[];
  }) => void;
  /** Without the library's `minimumViewTime`: it only delays the event, also for rows that the user scrolled past. */
  viewabilityConfig?: { itemVisiblePercentThreshold?: number };
}

/** Read from the style in the same way as the library does. */
const topPaddingOf = ({
  padding = 0,
  paddingVertical = padding,
  paddingTop = paddingVertical,
}: ViewStyle) => Number(paddingTop);

/**
 * The kit's list, which mounts only the visible rows. Rows of type `RowOfKind` need no
 * `renderItem`.
 */
export function List<Item>({
  ref,
  shadow,
  style,
  data,
  renderItem,
  getItemType,
  estimatedItemSize = 64,
  maintainVisibleContentPosition,
  staysInPlace,
  contentContainerStyle,
  ...list
}: ListProps<Item>) {
  const inner = useRef<LegendListRef>(null);
  const contentStyle = StyleSheet.flatten(contentContainerStyle) ?? {};
  // The library's state includes neither the padding nor the header's height.
  const topPadding = useRef(0);
  topPadding.current = topPaddingOf(contentStyle);
  const headerHeight = useRef(0);
  useImperativeHandle(
    ref,
    (): ListHandle => ({
      getScrollOffset: () => inner.current?.getState().scroll ?? 0,
      getFirstItemOffset: () => topPadding.current + headerHeight.current,
      getFirstVisibleIndex: () => inner.current?.getState().start ?? 0,
      getLastVisibleIndex: () => inner.current?.getState().end ?? 0,
      getLayout(index) {
        const state = inner.current?.getState();
        if (!state || index < 0 || index >= state.data.length) return undefined;
        return { x: 0, y: state.positionAtIndex(index), height: state.sizeAtIndex(index) };
      },
      scrollToOffset: (offset, animated = true) =>
        void inner.current?.scrollToOffset({ offset, animated }),
    }),
    // Always the same object: rows that stay in place read the offset while the list takes new
    // data.
    [],
  );
  const rows = useRowsOfKinds({ renderItem, getItemType });
  // Only the animated list accepts a `scrollOffset`.
  const Rows = (list.scrollOffset ? AnimatedList : LegendList) as typeof LegendList;
  return (
    <Rows<Item>
      {...(list as object)}
      ref={inner}
      data={data}
      renderItem={rows.renderItem as never}
      getItemType={rows.getItemType}
      estimatedItemSize={estimatedItemSize}
      maintainVisibleContentPosition={
        staysInPlace
          ? { data: true, shouldRestorePosition: staysInPlace }
          : maintainVisibleContentPosition
      }
      recycleItems
      onMetricsChange={({ headerSize }) => {
        headerHeight.current = headerSize;
      }}
      // In a browser these styles go to DOM elements, which accept no arrays.
      style={StyleSheet.flatten([
        { flex: 1 },
        shadow && { boxShadow: '0 1px 4px rgba(0, 0, 0, 0.1)' },
        style,
      ])}
      contentContainerStyle={StyleSheet.flatten([
        // Lets the content of an empty list fill the space, as it does on a phone.
        data.length === 0 && { display: 'flex', flexDirection: 'column' },
        contentStyle,
      ])}
    />
  );
}
