/*
 * Plays a queue of toasts one at a time on a single bubble. Whenever the head of the queue isn't
 * the item last displayed, and no motion or minimum time is running, showNext lets the bubble
 * enter, turn into the new item or leave. For a toast with text, the bubble first lays out the
 * next content unseen and reports its width, and only then does the motion start. The callbacks of
 * the motion change icon and text, start the hide timer and clear isMoving, which lets the next
 * change begin.
 */
import { useTheme } from '@ledgora/design-tokens';
import {
  announce,
  HapticFeedbackNativeModule,
  ToastNativeModule,
  useDeviceValue,
  windowSize,
} from '@ledgora/platform';
import { reactTagOf } from '@ledgora/platform/components';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { ReanimatedBox } from '../box';
import { HAPTIC_FEEDBACK } from '../feedback';
import { useSafeAreaInsets } from '../layout/safeArea';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Touchable } from '../touchable';
import { ToastBubble, type ToastContent } from './ToastBubble';
import type { ToastQueueItem, ToastType } from './toastTypes';
import { useToastMotion } from './useToastMotion';

const HIDE_DELAY_MS = 5000;
const MIN_LOADING_MS = 1000;

export interface ToastProps {
  /** Only the first one is shown. */
  toastQueue: readonly ToastQueueItem[];
  hideToast: () => void;
  /** How much higher than usual the toast is shown. */
  offset?: number;
  /** Over a modal there is no navigation bar. */
  isModal?: boolean;
  navigationBarHeightOverride?: number;
}

/** The kit's toast: shows the first of a queue, and then turns it into the next one. */
export function Toast({
  toastQueue,
  hideToast,
  offset = 0,
  isModal = false,
  navigationBarHeightOverride,
}: ToastProps) {
  const { dimensions, spacing } = useTheme();
  const { fontScale } = useTextScaleSettings();
  const { width: windowWidth } = useDeviceValue(windowSize);
  const { bottom } = useSafeAreaInsets();
  // The width of the closed capsule, which holds just the icon. The padding doesn't grow with the
  // font, so a padding of 8, an icon of 20 and a scale of 1.5 give 16 + 30 = 46.
  const collapsed = 2 * spacing['200'] + dimensions.iconMedium * fontScale;
  const barHeight = isModal
    ? 0
    : (navigationBarHeightOverride ?? ToastNativeModule?.navigationBarHeight ?? 0);

  const head = toastQueue[0];
  // The item last taken from the queue, compared with the head by identity: an equal but newly
  // made item counts as another toast.
  const [displayed, setDisplayed] = useState<ToastQueueItem>();
  const [isMoving, setMoving] = useState(false);
  const [isKeptVisible, setKeptVisible] = useState(false);
  const [currentType, setCurrentType] = useState<ToastType>();
  const [content, setContent] = useState<ToastContent>();
  const [nextContent, setNextContent] = useState<ToastContent>();
  /** Called once the next toast's width is known. */
  const onWidth = useRef<(width: number) => void>(undefined);

  // The view is laid out `collapsed` below the lower edge, so the first part of `rest` only makes
  // up for that. With 36, a gap of 12 and an inset of 34 it is -82.
  const motion = useToastMotion({
    collapsed,
    maxWidth: windowWidth - 2 * spacing['200'],
    rest: -(collapsed + spacing['300'] + bottom + barHeight + offset),
    mayFollow: !isMoving && !!head,
  });

  const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const keepVisibleTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(
    () => () => {
      clearTimeout(hideTimer.current);
      clearTimeout(keepVisibleTimer.current);
    },
    [],
  );
  // Runs after the motion, so the hide delay counts from when the toast stands still.
  const onShown = ({ type, options }: ToastQueueItem) => {
    setMoving(false);
    // A loading toast stays until the caller reports the result.
    if (type !== 'loading')
      hideTimer.current = setTimeout(hideToast, options?.hideDelay ?? HIDE_DELAY_MS);
  };
  /** Keeps a loading toast on screen long enough to be read. */
  const keepVisible = () => {
    // Holds back showNext even if the result is already queued: one that comes after 300 ms waits
    // for the other 700.
    setKeptVisible(true);
    keepVisibleTimer.current = setTimeout(() => setKeptVisible(false), MIN_LOADING_MS);
  };

  const measure = (next: ToastQueueItem, then: (width: number) => void) => {
    // Without a text there is nothing to measure.
    if (!next.message && !next.action) return then(collapsed);
    setNextContent({ message: next.message, action: next.action });
    // Kept until the bubble's layout event calls it; isMoving stays true until then, so no second
    // toast can replace it.
    onWidth.current = then;
  };

  const show = (next: ToastQueueItem) => {
    motion.spin(next.type === 'loading');
    if (next.type === 'loading') keepVisible();
    setCurrentType(next.type);
    measure(next, (width) => {
      setContent(next);
      // Removes the measured row, so that the next toast mounts a new one and gets a layout event
      // even if it is just as wide.
      setNextContent(undefined);
      announceToast(next);
      motion.enter(width, () => onShown(next));
    });
  };
  const swap = (next: ToastQueueItem) =>
    measure(next, (width) =>
      motion.swap(width, {
        onClosed: () => announceToast(next),
        onIconChanged() {
          motion.spin(next.type === 'loading');
          setCurrentType(next.type);
          setNextContent(undefined);
          setContent(next);
        },
        onOpened() {
          if (next.type === 'loading') keepVisible();
          onShown(next);
        },
      }),
    );
  const leave = () =>
    motion.leave(() => {
      // Stops the spinner, which would otherwise turn forever.
      motion.spin(false);
      setContent(undefined);
      setMoving(false);
    });

  const showNext = useEffectEvent(() => {
    clearTimeout(hideTimer.current);
    setMoving(true);
    // Takes effect with the next render, so `displayed` below is still the previous item and tells
    // a swap from a first show.
    setDisplayed(head);
    if (!head) leave();
    else if (displayed) swap(head);
    else show(head);
  });
  // If the head changes during a motion, this turns true when the motion ends, and items that came
  // and went in between are skipped.
  const isDue = displayed !== head && !isMoving && !isKeptVisible;
  useEffect(() => {
    if (isDue) showNext();
  }, [isDue]);

  // Only after the new icon has been drawn, or the old one would flash.
  const { showMainIcon } = motion;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the icon changes with the content
  useLayoutEffect(showMainIcon, [showMainIcon, content]);

  const view = useRef<HostInstance>(null);
  const hasReportedTag = useRef(false);
  const reportTag = () => {
    const tag = hasReportedTag.current ? null : reactTagOf(view.current);
    if (!ToastNativeModule || !tag) return;
    hasReportedTag.current = true;
    ToastNativeModule.updateToastTag(tag);
  };
  const tap = () => {
    if (head?.type === 'loading') return;
    // Or the timer could call hideToast once more, when another toast may be first.
    clearTimeout(hideTimer.current);
    hideToast();
  };
  const action = content?.action;
  return (
    <ReanimatedBox
      ref={view as never}
      onLayout={ToastNativeModule && reportTag}
      position="absolute"
      alignSelf="center"
      zIndex={1}
      pointerEvents={head ? 'auto' : 'none'}
      aria-hidden={!head}
      style={[{ bottom: -collapsed }, motion.toast]}
    >
      {/* As one element it would hide its action from screen readers: for them its message is the button. */}
      <Touchable accessible={false} accessibilityRole="none" tabIndex={-1} onPress={tap}>
        <ToastBubble
          currentType={currentType}
          type={head?.type}
          mainAnimatedIconStyle={motion.icon}
          swapAnimatedIconStyle={motion.nextIcon}
          textAnimationStyle={motion.text}
          onMessagePress={tap}
          content={
            content && {
              message: content.message,
              action: action && {
                label: action.label,
                onPress() {
                  clearTimeout(hideTimer.current);
                  action.onPress();
                },
              },
            }
          }
          nextContent={nextContent}
          toastWidthUpdated={(width) => {
            const then = onWidth.current;
            // Cleared before the call, so that a later layout of the same row doesn't start the
            // motion twice.
            onWidth.current = undefined;
            then?.(width);
          }}
        />
      </Touchable>
    </ReanimatedBox>
  );
}

/**
 * Types other than an error, loading among them, feel like a success.
 */
function announceToast({ type, message }: ToastQueueItem) {
  const pattern = type === 'error' ? 'Error' : 'Success';
  HapticFeedbackNativeModule.requestHapticFeedback(HAPTIC_FEEDBACK.Notification[pattern]);
  announce(message);
}
