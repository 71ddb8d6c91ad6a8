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
  /** Rows of one type are drawn by the same elements, one after the other. */
  getItemType?: (item: Item, index: number) => string;
  estimatedItemSize?: number;
  /** Moves along when something above what is in sight changes its height; by default it does. */
  maintainVisibleContentPosition?: boolean;
  /** With other data, a row in sight for which this is true stays where it is. */
  staysInPlace?: (item: Item) => boolean;
  /** Follows the scrolling, for animations. Only then are there events of dragging in a browser. */
  scrollOffset?: SharedValue<number>;
  /** Rows that stay at the top while those that follow them are in sight. */
  stickyHeaderIndices?: number[];
  /** Draws again although the data are the same. */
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

/** As the library reads it from the style. */
const topPaddingOf = ({
  padding = 0,
  paddingVertical = padding,
  paddingTop = paddingVertical,
}: ViewStyle) => Number(paddingTop);

/** Any number of rows, of which only those in sight exist. A `RowOfKind` needs no `renderItem`. */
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
  // The library's state has neither.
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
    // Always the same one: rows that stay in place ask for the offset while the list takes new data.
    [],
  );
  const rows = useRowsOfKinds({ renderItem, getItemType });
  // The animated one takes the offset, and the plain one has none to give.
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
      // In the browser these reach the page's own elements, which take no lists of styles.
      style={StyleSheet.flatten([
        { flex: 1 },
        shadow && { boxShadow: '0 1px 4px rgba(0, 0, 0, 0.1)' },
        style,
      ])}
      contentContainerStyle={StyleSheet.flatten([
        // As on a phone, what stands there without any rows can fill the room.
        data.length === 0 && { display: 'flex', flexDirection: 'column' },
        contentStyle,
      ])}
    />
  );
}
