import {
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { acceptsPress } from '../debounce/debouncePresses';
import { useDeviceValue } from '../deviceValue';
import { elementOf } from '../react-tag/reactTag.web';
import { Sheet, SheetFrame } from '../sheet';
import { windowSize } from '../window/window';
import type { FocusedSheetViewProps } from './FocusedSheetView';
import { ModalWindow } from './ModalWindow';

const heights = { medium: 0.5, large: 1 };
/** The least space above the sheet. */
const gap = 24;
const hasPage = typeof document !== 'undefined';

export function FocusedSheetView(props: FocusedSheetViewProps) {
  const { visible, label, children } = props;
  const latest = useRef(props);
  latest.current = props;
  /**
   * Stays true after `visible` until the sheet is out of sight, and turns false before it if the
   * user dismisses the sheet.
   */
  const [isShown, setShown] = useState(visible);
  const onClosed = (byUser: boolean) => {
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
          onClosed(true);
          return true;
        },
      }),
  );
  const close = async (byUser: boolean) => {
    if (!hasPage || !sheet.element?.isConnected || (await sheet.close())) onClosed(byUser);
  };

  const follow = useEffectEvent((isWanted: boolean) => {
    if (isWanted) setShown(true);
    else if (isShown) close(false);
  });
  useEffect(() => follow(visible), [visible]);
  useLayoutEffect(() => {
    // A popover has no sheet to open.
    if (isShown && hasPage && sheet.element) sheet.open();
  }, [isShown, sheet]);
  useSurroundings(props);

  const { top } = useSafeAreaInsets();
  const sizeClass = useSizeClass();
  const origin = sizeClass === 'regular' ? elementOf(props.originReactTag) : undefined;
  if (origin)
    return (
      <ModalWindow visible={isShown} label={label} onRequestClose={() => onClosed(true)}>
        <Popover origin={origin} onBackdropPress={() => acceptsPress() && onClosed(true)}>
          {children}
        </Popover>
      </ModalWindow>
    );
  return (
    <ModalWindow visible={isShown} label={label} onRequestClose={() => close(true)}>
      {hasPage ? (
        <SheetFrame
          sheet={sheet}
          label={label}
          topInset={top + gap}
          cornerRadius={0}
          onBackdropPress={() => acceptsPress() && close(true)}
        >
          {children}
        </SheetFrame>
      ) : (
        <View>{children}</View>
      )}
    </ModalWindow>
  );
}

const useSizeClass = () => (useDeviceValue(windowSize).width < 600 ? 'compact' : 'regular');

/** On a large screen, a sheet that belongs to an element opens beside it. */
function Popover({
  origin,
  onBackdropPress,
  children,
}: {
  origin: HTMLElement;
  onBackdropPress(): void;
  children: ReactNode;
}) {
  const screen = useDeviceValue(windowSize);
  const { left, right, top, bottom } = origin.getBoundingClientRect();
  const centre = (left + right) / 2 - popoverWidth / 2;
  const isBelow = screen.height - bottom > top;
  return (
    <>
      <Pressable style={StyleSheet.absoluteFill} onPress={onBackdropPress} accessible={false} />
      <View
        style={[
          styles.popover,
          { left: Math.max(gap, Math.min(centre, screen.width - popoverWidth - gap)) },
          isBelow
            ? { top: bottom + 8, height: Math.min(480, screen.height - bottom - gap) }
            : { bottom: screen.height - top + 8, height: Math.min(480, top - gap) },
        ]}
      >
        {children}
      </View>
    </>
  );
}

const popoverWidth = 375;
const styles = StyleSheet.create({
  popover: {
    position: 'absolute',
    width: popoverWidth,
    borderRadius: 20,
    overflow: 'hidden',
    boxShadow: '0 8px 28px rgba(0, 0, 0, 0.18)',
  },
});

/** Reports the available space and the system's insets, at first and after changes. */
function useSurroundings(props: Omit<FocusedSheetViewProps, 'visible'>) {
  const insets = useSafeAreaInsets();
  const safeArea = JSON.stringify({ ...insets, top: 0 });
  const sizeClass = useSizeClass();
  const reportSafeArea = useEffectEvent((text: string) =>
    props.onSafeAreaInsetsChanged?.({ nativeEvent: { safeArea: JSON.parse(text) } }),
  );
  const reportSizeClass = useEffectEvent((horizontalSizeClass: string) =>
    props.onSizeClassChanged?.({ nativeEvent: { horizontalSizeClass } }),
  );
  useEffect(() => reportSafeArea(safeArea), [safeArea]);
  useEffect(() => reportSizeClass(sizeClass), [sizeClass]);
}
