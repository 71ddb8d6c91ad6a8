import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { Toast } from './Toast';
import { createToastOperations, useToastQueue } from './toastQueue';
import type { ToastOperations } from './toastTypes';

const nothing = () => {};

export const ToastContext = createContext<ToastOperations>(
  createToastOperations({ showToast: nothing, finishLoading: nothing, hideToast: nothing }),
);

export const useShowReactToast = () => useContext(ToastContext);

/** The kit's toast provider: draws the toasts of the screens inside it above them. */
export function ToastProvider({ offset, children }: { offset?: number; children?: ReactNode }) {
  const { toastQueue, showToast, finishLoading, hideToast } = useToastQueue();
  const operations = useMemo(
    () => createToastOperations({ showToast, finishLoading, hideToast }),
    [showToast, finishLoading, hideToast],
  );
  return (
    <ToastContext value={operations}>
      {children}
      <Toast toastQueue={toastQueue} hideToast={hideToast} offset={offset} />
    </ToastContext>
  );
}
