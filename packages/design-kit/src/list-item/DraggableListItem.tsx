import { type ReactNode, useMemo } from 'react';
import { Box } from '../box';

interface DraggableListItemProps {
  item: unknown;
  /** It follows the finger, and its place stays empty. */
  isDraggingItem: boolean;
  draggingEnabled: boolean;
  extraData?: unknown;
  children?: ReactNode;
}

/** A row of a list that can be reordered: drawn anew only when something about it has changed. */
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
