import { useEffect, useId, useRef } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { Toast } from './Toast';
import { createToastOperations, useToastQueue } from './toastQueue';
import type { ToastQueueItem } from './toastTypes';

/** Sent between parts of the app that have no common root, and by the host application. */
export const ToastEvent = {
  Show: 'SHOW_TOAST',
  Hide: 'HIDE_TOAST',
  Offset: 'TOAST_OFFSET',
  Modal: 'MODAL_TOAST',
} as const;

const send = (event: string, payload?: unknown) => DeviceEventEmitter.emit(event, payload);

const sendToast = (toast: ToastQueueItem) => void send(ToastEvent.Show, toast);
const operations = createToastOperations({
  showToast: sendToast,
  // The loading id tells which loading toast the result replaces.
  finishLoading: sendToast,
  hideToast: () => void send(ToastEvent.Hide),
});
export const useShowNativeToast = () => operations;

interface Offset {
  id: unknown;
  offset: number;
}

function withOffset(offsets: readonly Offset[], next: Offset): readonly Offset[] {
  if (!(next.offset > 0)) return offsets.filter(({ id }) => id !== next.id);
  if (!offsets.some(({ id }) => id === next.id)) return [...offsets, next];
  return offsets.map((one) => (one.id === next.id ? next : one));
}

/** Draws the toasts that arrive as events. */
export function ToastOverlay({
  navigationBarHeightOverride,
}: {
  navigationBarHeightOverride?: number;
}) {
  const { toastQueue, showToast, finishLoading, hideToast } = useToastQueue();
  // Applied from the next toast on, so that a visible one doesn't jump.
  const offsets = useRef<readonly Offset[]>([]);
  const modals = useRef<readonly unknown[]>([]);

  useEffect(() => {
    const show = (toast: ToastQueueItem) => {
      const { type, loadingId } = toast;
      if (loadingId && (type === 'success' || type === 'error')) finishLoading(toast);
      else if (['success', 'error', 'info', 'magic', 'loading'].includes(type)) showToast(toast);
    };
    const listeners = [
      DeviceEventEmitter.addListener(ToastEvent.Show, show),
      DeviceEventEmitter.addListener(ToastEvent.Hide, hideToast),
      DeviceEventEmitter.addListener(ToastEvent.Offset, (next: Offset) => {
        offsets.current = withOffset(offsets.current, next);
      }),
      DeviceEventEmitter.addListener(ToastEvent.Modal, (value: unknown) => {
        modals.current = value ? [...modals.current, value] : modals.current.slice(0, -1);
      }),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, [showToast, finishLoading, hideToast]);

  return (
    <Toast
      toastQueue={toastQueue}
      hideToast={hideToast}
      offset={offsets.current.at(-1)?.offset ?? 0}
      isModal={modals.current.length > 0}
      navigationBarHeightOverride={navigationBarHeightOverride}
    />
  );
}

/** Tells toasts that a modal is open, as long as there is a value. */
export function useToastModal(value: unknown) {
  useEffect(() => {
    if (!value) return;
    send(ToastEvent.Modal, value);
    return () => void send(ToastEvent.Modal);
  }, [value]);
}

/** Lifts toasts above something at the lower edge. */
export function useToastOffset(offset: number) {
  const id = useId();
  useEffect(() => {
    send(ToastEvent.Offset, { id, offset });
  }, [id, offset]);
  useEffect(() => () => void send(ToastEvent.Offset, { id, offset: 0 }), [id]);
}
