import type { SheetScrollerProps } from './SheetScroller';

/** The browser's sheets don't intercept dragging on content that can scroll. */
export const SheetScroller = ({ children }: SheetScrollerProps) => children;
