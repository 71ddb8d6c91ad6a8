import { uuid } from '@ledgora/platform';
import { useMemo, useState } from 'react';
import {
  resolveParams,
  type ShowToast,
  type ToastOperations,
  type ToastQueueItem,
  type ToastType,
} from './toastTypes';

/** Replaces a loading toast in the queue by its result. */
function withOutcome(queue: readonly ToastQueueItem[], outcome: ToastQueueItem) {
  const isPlace = (item: ToastQueueItem) =>
    item.type === 'loading' && item.loadingId === outcome.loadingId;
  // If the user has dismissed the loading toast, its result is still shown.
  if (!queue.some(isPlace)) return [...queue, outcome];
  return queue.map((item) => (isPlace(item) ? outcome : item));
}

/** A queue of toasts; the first one is on screen. */
export function useToastQueue() {
  const [toastQueue, setQueue] = useState<readonly ToastQueueItem[]>([]);
  const operations = useMemo(
    () => ({
      showToast: (item: ToastQueueItem) => setQueue((queue) => [...queue, item]),
      hideToast: () => setQueue((queue) => queue.slice(1)),
      finishLoading: (outcome: ToastQueueItem) => setQueue((queue) => withOutcome(queue, outcome)),
    }),
    [],
  );
  return { toastQueue, ...operations };
}

interface Delivery {
  showToast(item: ToastQueueItem): void;
  finishLoading(outcome: ToastQueueItem): void;
  hideToast(): void;
}

/** Builds the functions that screens call to show toasts. */
export function createToastOperations(delivery: Delivery): ToastOperations {
  const { showToast, finishLoading, hideToast } = delivery;
  const sending =
    (send: (item: ToastQueueItem) => void, type: ToastType, loadingId?: string): ShowToast =>
    (message, second, third) => {
      const { action, resolvedOptions } = resolveParams(second, third);
      send({ type, message, action, options: resolvedOptions, ...(loadingId && { loadingId }) });
    };
  return {
    showSuccessToast: sending(showToast, 'success'),
    showErrorToast: sending(showToast, 'error'),
    showInfoToast: sending(showToast, 'info'),
    showMagicToast: sending(showToast, 'magic'),
    showLoadingToast(...toast) {
      const loadingId = uuid();
      sending(showToast, 'loading', loadingId)(...toast);
      return {
        loadingSucceeded: sending(finishLoading, 'success', loadingId),
        loadingFailed: sending(finishLoading, 'error', loadingId),
      };
    },
    hideToast,
  };
}
