import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDeviceValue } from '../deviceValue';
import { Sheet, SheetFrame } from '../sheet';
import { windowSize } from '../window/window';
import type { FocusedSheetViewProps } from './FocusedSheetView';
import { ModalWindow } from './ModalWindow';

const heights = { medium: 0.5, large: 1 };
/** What always stays free above the sheet. */
const gap = 24;
const hasPage = typeof document !== 'undefined';

export function FocusedSheetView(props: FocusedSheetViewProps) {
  const { visible, children } = props;
  const latest = useRef(props);
  latest.current = props;
  /** Longer than `visible`, until the sheet is out of sight; shorter when the user dismisses it. */
  const [isShown, setShown] = useState(visible);
  const hasGone = (byUser: boolean) => {
    setShown(false);
    if (byUser) latest.current.onDismiss?.({ nativeEvent: {} });
    latest.current.onDidDismiss?.({ nativeEvent: {} });
  };
  const [sheet] = useState(
    () =>
      new Sheet({
        detents: () => latest.current.sheetSizes.map((size) => heights[size]),
        canBeThrown: () => true,
        mayLeave: () => true,
        leave() {
          hasGone(true);
          return true;
        },
      }),
  );
  const close = async (byUser: boolean) => {
    if (!hasPage || (await sheet.close())) hasGone(byUser);
  };

  const follow = useEffectEvent((isWanted: boolean) => {
    if (isWanted) setShown(true);
    else if (isShown) close(false);
  });
  useEffect(() => follow(visible), [visible]);
  useLayoutEffect(() => {
    if (isShown && hasPage) sheet.open();
  }, [isShown, sheet]);
  useSurroundings(props);

  const { top } = useSafeAreaInsets();
  return (
    <ModalWindow visible={isShown} onRequestClose={() => close(true)}>
      {hasPage ? (
        <SheetFrame
          sheet={sheet}
          topInset={top + gap}
          cornerRadius={0}
          onBackdropPress={() => close(true)}
        >
          {children}
        </SheetFrame>
      ) : (
        <View>{children}</View>
      )}
    </ModalWindow>
  );
}

/** Reports how much room there is and what the system covers of it, at first and after changes. */
function useSurroundings(props: Omit<FocusedSheetViewProps, 'visible'>) {
  const insets = useSafeAreaInsets();
  const safeArea = JSON.stringify({ ...insets, top: 0 });
  const sizeClass = useDeviceValue(windowSize).width < 600 ? 'compact' : 'regular';
  const tellSafeArea = useEffectEvent((text: string) =>
    props.onSafeAreaInsetsChanged?.({ nativeEvent: { safeArea: JSON.parse(text) } }),
  );
  const tellSizeClass = useEffectEvent((horizontalSizeClass: string) =>
    props.onSizeClassChanged?.({ nativeEvent: { horizontalSizeClass } }),
  );
  useEffect(() => tellSafeArea(safeArea), [safeArea]);
  useEffect(() => tellSizeClass(sizeClass), [sizeClass]);
}
