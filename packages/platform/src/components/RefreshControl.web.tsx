import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { type HostInstance, type RefreshControlProps, View } from 'react-native';
import { move } from '../sheet/move';
import { onPull } from './onPull';

/** How far the spinner moves down, and how far the user has to pull it to refresh. */
const restingOffset = 64;

/**
 * Some lists put it inside the scrolling element, others around that. It finds the scrolling
 * element either way.
 */
export function RefreshControl({
  ref,
  refreshing,
  onRefresh,
  enabled = true,
  colors,
  progressBackgroundColor = '#fff',
  progressViewOffset = 0,
  children,
  ...props
}: RefreshControlProps & { ref?: Ref<unknown> }) {
  const frame = useRef<HostInstance>(null);
  const anchor = useRef<HTMLDivElement>(null);
  useImperativeHandle(ref, () => frame.current ?? anchor.current);
  const spinner = useRef<HTMLDivElement>(null);
  const isPulled = useRef(false);
  // `tintColor` is for another system.
  const color = String(colors?.[0] ?? '#5c5f6e');

  const show = useEffectEvent((distance: number) => {
    const element = spinner.current;
    if (!element) return;
    const before = {
      translate: getComputedStyle(element).translate,
      opacity: element.style.opacity,
    };
    const after = { translate: `0 ${distance}px`, opacity: distance > 0 ? '1' : '0' };
    Object.assign(element.style, after);
    // There is nothing to animate if the spinner is hidden before and after.
    const isVisible = before.opacity === '1' || after.opacity === '1';
    if (isVisible && !isPulled.current) move(element, [before, after], { time: 200 });
  });
  const settle = useEffectEvent(() => show(refreshing ? restingOffset : 0));
  useEffect(() => {
    if (!isPulled.current) show(refreshing ? restingOffset : 0);
  }, [refreshing]);

  const release = useEffectEvent((distance: number) => {
    isPulled.current = false;
    if (distance >= restingOffset && !refreshing) onRefresh?.();
    // The spinner only stays if the owner has set `refreshing` by then.
    setTimeout(() => settle());
  });
  useEffect(() => {
    const scroller = anchor.current?.previousElementSibling ?? anchor.current?.parentElement;
    if (!enabled || !scroller) return;
    return onPull(scroller, {
      move(distance) {
        isPulled.current = true;
        show(Math.min(distance, restingOffset * 1.5));
      },
      end: (distance) => release(distance),
    });
  }, [enabled]);

  if (typeof document === 'undefined') return children;
  const indicator = (
    <div
      ref={anchor}
      style={{
        position: children ? 'absolute' : 'sticky',
        top: 0,
        left: 0,
        right: 0,
        height: 0,
        zIndex: 1,
      }}
    >
      <div
        ref={spinner}
        role={refreshing ? 'progressbar' : undefined}
        style={{
          width: 40,
          height: 40,
          position: 'absolute',
          top: progressViewOffset - 48,
          left: 'calc(50% - 20px)',
          opacity: 0,
          borderRadius: 20,
          background: String(progressBackgroundColor),
          boxShadow: '0 2px 8px rgb(0 0 0 / 0.2)',
        }}
      >
        <svg
          viewBox="0 0 40 40"
          fill="none"
          stroke={color}
          strokeWidth="3"
          strokeLinecap="round"
          aria-hidden
        >
          <path d="M20 11a9 9 0 1 1-9 9">
            {refreshing && (
              <animateTransform
                attributeName="transform"
                type="rotate"
                from="0 20 20"
                to="360 20 20"
                dur="0.9s"
                repeatCount="indefinite"
              />
            )}
          </path>
        </svg>
      </div>
    </div>
  );
  if (!children) return indicator;
  return (
    <View {...props} ref={frame} style={[props.style, { overflow: 'hidden' }]}>
      {children}
      {indicator}
    </View>
  );
}
