/*
 * Lets a sheet and the content inside it share two values: whether a list takes care of the insets
 * itself, and a set of native insets. The provider holds both in state and hands out the setters
 * with them, so that one descendant can report what another reads. A second context carries a
 * plain number, 0 by default.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';

interface FocusedSheetList {
  /** A list inside the sheet applies the insets itself. */
  hasScrollView: boolean;
  setHasScrollView(hasScrollView: boolean): void;
  nativeSafeArea: EdgeInsets;
  setNativeSafeArea(insets: EdgeInsets): void;
}

export const noInsets: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };
const FocusedSheetListContext = createContext<FocusedSheetList | undefined>(undefined);

/** What scrolling content needs to know about the sheet around it; undefined outside a sheet. */
export const useFocusedSheetList = () => useContext(FocusedSheetListContext);

export function FocusedSheetListProvider({ children }: { children?: ReactNode }) {
  const [hasScrollView, setHasScrollView] = useState(false);
  const [nativeSafeArea, setNativeSafeArea] = useState(noInsets);
  // State setters keep their identity, so only the two values are dependencies; without the memo
  // each render of the provider would render its consumers again.
  const value = useMemo(
    () => ({ hasScrollView, setHasScrollView, nativeSafeArea, setNativeSafeArea }),
    [hasScrollView, nativeSafeArea],
  );
  return <FocusedSheetListContext value={value}>{children}</FocusedSheetListContext>;
}

export const FocusedSheetSafeAreaOffsetCorrectionContext = createContext(0);
export const FocusedSheetSafeAreaOffsetCorrectionProvider = ({
  children,
}: {
  children?: ReactNode;
}) => (
  <FocusedSheetSafeAreaOffsetCorrectionContext value={0}>
    {children}
  </FocusedSheetSafeAreaOffsetCorrectionContext>
);
