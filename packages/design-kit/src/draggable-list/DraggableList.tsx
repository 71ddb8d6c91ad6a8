import { reduceMotion, useDeviceValue } from '@ledgora/platform';
import { type ReactNode, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { Box, ReanimatedBox } from '../box';
import { DraggableListItem } from '../list-item';
import { DragHandle, DragSign } from './DragHandle';
import { moveRow } from './rowOrder';
import { useRowDrag } from './useRowDrag';

export interface DraggableListProps<Item> {
  data: readonly Item[];
  /** Called after a move, with all rows in their new order. */
  onChange: (data: Item[]) => void;
  keyExtractor: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
  /** The row's name for screen readers. */
  getLabel: (item: Item) => string;
  draggingEnabled?: boolean;
  /** Redraws the rows although the data are the same. */
  extraData?: unknown;
}

/** Rows that the user reorders by dragging, with arrow keys or with a screen reader. */
export function DraggableList<Item>({
  data,
  onChange,
  keyExtractor,
  renderItem,
  getLabel,
  draggingEnabled = true,
  extraData,
}: DraggableListProps<Item>) {
  const prefersReducedMotion = useDeviceValue(reduceMotion);
  const heights = useRef(new Map<string, number>());
  const keys = data.map(keyExtractor);
  const move = (from: number, to: number) => onChange(moveRow(data, from, to));
  const { drag, lifted, gestureFor } = useRowDrag({
    keys,
    heights: keys.map((key) => heights.current.get(key) ?? 0),
    move,
  });
  const dragged = drag && data[drag.from];

  return (
    <Box>
      {data.map((item, index) => {
        const key = keyExtractor(item);
        const isDragged = drag?.from === index;
        return (
          <Animated.View
            key={key}
            onLayout={({ nativeEvent }) => heights.current.set(key, nativeEvent.layout.height)}
            style={[
              styles.row,
              { transform: [{ translateY: drag?.shiftOf(index) ?? 0 }] },
              // Only during the drag: on release the rows are reordered, and must not slide back.
              drag && !prefersReducedMotion && styles.moving,
            ]}
          >
            <Box flex={1}>
              <DraggableListItem
                item={item}
                isDraggingItem={isDragged}
                draggingEnabled={draggingEnabled}
                extraData={extraData}
              >
                {renderItem(item)}
              </DraggableListItem>
            </Box>
            {draggingEnabled && (
              <DragHandle
                label={getLabel(item)}
                index={index}
                count={data.length}
                isHidden={isDragged}
                gesture={gestureFor(key)}
                moveTo={(place) => move(index, place)}
              />
            )}
          </Animated.View>
        );
      })}
      {dragged !== undefined && (
        <ReanimatedBox
          aria-hidden
          importantForAccessibility="no-hide-descendants"
          position="absolute"
          top={drag?.top}
          left={0}
          right={0}
          // The surface colour is translucent, so the rows below would show through.
          backgroundColor="bg"
          style={[styles.lifted, lifted]}
        >
          <Box backgroundColor="bg-surface" style={styles.row}>
            <Box flex={1}>{renderItem(dragged)}</Box>
            <DragSign />
          </Box>
        </ReanimatedBox>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  lifted: { pointerEvents: 'none', boxShadow: '0 4px 12px rgba(0, 0, 0, 0.16)' },
  moving: { transitionProperty: 'transform', transitionDuration: 150 } as object,
});
