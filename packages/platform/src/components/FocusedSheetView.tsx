import type { ReactNode } from 'react';

type NativeEvent<T = object> = (event: { nativeEvent: T }) => void;

export interface FocusedSheetViewProps {
  /**
   * Opens or closes the sheet. After the user has dismissed it, it only opens again if this
   * changes.
   */
  visible: boolean;
  /** The sheet's name for screen readers in a browser. On a phone they only read its content. */
  label?: string;
  /** The possible heights: half of the window, or nearly all of it. */
  sheetSizes: readonly ('medium' | 'large')[];
  nativelyLaunched: boolean;
  /** The view from which the sheet opens on a large screen. */
  originReactTag: number | null;
  safeAreaEnabled?: boolean;
  /** "compact" on phones, "regular" where there is room for more. */
  onSizeClassChanged?: NativeEvent<{ horizontalSizeClass: string }>;
  onSafeAreaInsetsChanged?: NativeEvent<{
    safeArea: { top: number; right: number; bottom: number; left: number };
  }>;
  onSizeCalculated?: NativeEvent;
  /** The user has dismissed it. */
  onDismiss?: NativeEvent;
  /** The sheet is out of sight, whether the user or the app closed it. */
  onDidDismiss?: NativeEvent;
  children?: ReactNode;
}

/** The system's modal sheet, over everything else. */
export declare function FocusedSheetView(props: FocusedSheetViewProps): ReactNode;
