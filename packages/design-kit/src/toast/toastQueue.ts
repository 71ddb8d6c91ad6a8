import { uuid } from '@ledgora/platform';
import { useMemo, useState } from 'react';
import {
  resolveParams,
  type ShowToast,
  type ToastOperations,
  type ToastQueueItem,
  type ToastType,
} from './toastTypes';

/** The queue after a loading toast has ended, in whose place its outcome stands. */
function withOutcome(queue: readonly ToastQueueItem[], outcome: ToastQueueItem) {
  const isPlace = (item: ToastQueueItem) =>
    item.type === 'loading' && item.loadingId === outcome.loadingId;
  // Whoever has hidden the toast meanwhile still wants to know how it ended.
  if (!queue.some(isPlace)) return [...queue, outcome];
  return queue.map((item) => (isPlace(item) ? outcome : item));
}

/** Toasts that wait for each other, the one on show first. */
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

/** What screens call, whichever way the toasts go. */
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
