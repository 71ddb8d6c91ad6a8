import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Sheet } from './Sheet';

interface SheetFrameProps {
  sheet: Sheet;
  /** The name that screen readers announce. */
  label?: string;
  /** The space at the top of the screen that the sheet never covers, in pixels. */
  topInset?: number;
  cornerRadius?: number;
  backgroundColor?: ViewStyle['backgroundColor'];
  grabberColor?: ViewStyle['backgroundColor'];
  contentStyle?: StyleProp<ViewStyle>;
  onBackdropPress(): void;
  children: ReactNode;
}

/** A sheet at the bottom of its parent, which it dims. */
export function SheetFrame({ sheet, topInset = 0, ...props }: SheetFrameProps) {
  const shade = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const element = body.current;
    if (!element || !shade.current) return;
    sheet.element = element;
    sheet.shade = shade.current;

    const onTouch = (event: TouchEvent) => sheet.touch(event);
    element.addEventListener('touchmove', onTouch, { passive: false });
    let height = element.offsetHeight;
    const observer = new ResizeObserver(() => {
      const before = height;
      height = element.offsetHeight;
      if (height !== before) sheet.resize(before, height);
    });
    observer.observe(element);
    return () => {
      element.removeEventListener('touchmove', onTouch);
      observer.disconnect();
    };
  }, [sheet]);

  const space = `(100% - ${topInset}px)`;
  const cornerRadius = props.cornerRadius ?? 28;
  return (
    // Also outside the sheet: a quick pointer leaves it before it is captured.
    <div
      style={layer}
      onPointerMove={(event) => sheet.drag(event)}
      onPointerUp={(event) => sheet.release(event)}
      onPointerCancel={(event) => sheet.cancel(event)}
    >
      <div
        ref={shade}
        data-testid="backdrop"
        style={{ ...layer, background: 'rgb(0 0 0 / 0.4)' }}
        onClick={props.onBackdropPress}
      />
      <div
        ref={body}
        tabIndex={-1}
        role="dialog"
        aria-modal
        aria-label={props.label}
        onPointerDown={(event) => sheet.grab(event)}
        style={{
          ...layer,
          top: 'auto',
          boxSizing: 'border-box',
          height: sheet.height ? `calc(${space} * ${sheet.height})` : 'auto',
          maxHeight: `calc(${space})`,
        }}
      >
        <View
          style={[
            sheet.height ? styles.full : styles.fitted,
            {
              backgroundColor: props.backgroundColor,
              borderTopLeftRadius: cornerRadius,
              borderTopRightRadius: cornerRadius,
            },
            props.contentStyle,
          ]}
        >
          {props.grabberColor && (
            <View style={[styles.grabber, { backgroundColor: props.grabberColor }]} />
          )}
          {props.children}
        </View>
        {/* Visible when the sheet is pulled up beyond its full height, or becomes lower. */}
        <View style={[styles.skirt, { backgroundColor: props.backgroundColor }]} />
      </div>
    </div>
  );
}

const layer = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
} as const;

const styles = StyleSheet.create({
  full: { flex: 1, minHeight: 0, overflow: 'hidden' },
  fitted: { flexShrink: 1, minHeight: 0, overflow: 'hidden' },
  grabber: { alignSelf: 'center', width: 36, height: 4, marginVertical: 8, borderRadius: 2 },
  skirt: { position: 'absolute', top: '100%', left: 0, right: 0, height: 1000 },
});
