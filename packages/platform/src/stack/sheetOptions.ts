import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

export interface SheetSurroundings {
  /** The window's height, in points. */
  height: number;
  /** The height of the status bar, which covers the window's top. */
  top: number;
  /** Whether a screen reader is on. */
  isRead: boolean;
}

/**
 * The library doesn't show a sheet until the phone has reported its insets, which some phones never do. It doesn't
 * wait for sheets that may overflow the top inset, so these leave room for the status bar by their detents.
 */
export function sheetOptions(
  options: NativeStackNavigationOptions,
  { height, top, isRead }: SheetSurroundings,
): NativeStackNavigationOptions {
  if (options.presentation !== 'formSheet') return options;
  const { sheetAllowedDetents: parts } = options;
  const own = { ...options, sheetShouldOverflowTopInset: true };
  if (!Array.isArray(parts)) return own;
  return {
    ...own,
    sheetAllowedDetents: parts.map((part) => (part * (height - top)) / height),
    // Screen readers skip content below the window's edge, so the sheet opens at its largest detent.
    ...(isRead && { sheetInitialDetentIndex: parts.length - 1 }),
  };
}
