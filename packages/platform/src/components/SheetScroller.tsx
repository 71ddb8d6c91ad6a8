import type { ReactElement, ReactNode } from 'react';
import type { ScrollViewProps } from 'react-native';

export interface SheetScrollerProps {
  /** For a sheet as high as its content: the space to keep free below the scroll view. */
  marginBelow?: number;
  /** A scroll view or a list. */
  children: ReactElement<Pick<ScrollViewProps, 'onLayout' | 'onScroll' | 'style'>>;
}

/**
 * Wrap it around a scroll view or list in a sheet. Dragging down then moves the sheet if the content is at its top,
 * and scrolls the content otherwise.
 */
export declare function SheetScroller(props: SheetScrollerProps): ReactNode;
