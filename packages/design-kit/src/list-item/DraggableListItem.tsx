import { type ReactNode, useMemo } from 'react';
import { Box } from '../box';

interface DraggableListItemProps {
  item: unknown;
  /** A copy of the row follows the finger, and its place in the list stays empty. */
  isDraggingItem: boolean;
  draggingEnabled: boolean;
  extraData?: unknown;
  children?: ReactNode;
}

/** A row of a reorderable list, redrawn only when its own properties change. */
export const DraggableListItem = ({
  item,
  isDraggingItem,
  draggingEnabled,
  extraData,
  children,
}: DraggableListItemProps) =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: the children are new at every drawing of the list
  useMemo(
    () => <Box opacity={isDraggingItem ? 0 : 1}>{children}</Box>,
    [item, isDraggingItem, draggingEnabled, extraData],
  );
