import type { ReactNode } from 'react';

type NativeEvent<T = object> = (event: { nativeEvent: T }) => void;

export interface FocusedSheetViewProps {
  /** Presents or dismisses the sheet. One that the user dismissed comes back after a change only. */
  visible: boolean;
  /** What a screen reader calls it in a browser. On a phone it says only what is inside. */
  label?: string;
  /** The heights that it can have: half of the window, or nearly all of it. */
  sheetSizes: readonly ('medium' | 'large')[];
  nativelyLaunched: boolean;
  /** The view from which a large screen lets it spring. */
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
  /** It is out of sight, whoever dismissed it. */
  onDidDismiss?: NativeEvent;
  children?: ReactNode;
}

/** The system's modal sheet, over everything else. */
export declare function FocusedSheetView(props: FocusedSheetViewProps): ReactNode;
