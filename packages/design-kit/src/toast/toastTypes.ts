import type { TrackingProps } from '../tracking';

export type ToastType = 'success' | 'error' | 'info' | 'magic' | 'loading';

export interface ToastAction extends Pick<TrackingProps, 'trackingName'> {
  label: string;
  onPress: () => void;
}

export interface ToastOptions {
  /** Milliseconds, from when the toast stands still. */
  hideDelay?: number;
}

export interface ToastQueueItem {
  type: ToastType;
  message: string;
  action?: ToastAction;
  options?: ToastOptions;
  /** Joins a loading toast with the one that says how it ended. */
  loadingId?: string;
}

export type ToastArguments = [
  message: string,
  actionOrOptions?: ToastAction | ToastOptions,
  options?: ToastOptions,
];
export type ShowToast = (...toast: ToastArguments) => void;

export interface LoadingToastHandle {
  loadingSucceeded: ShowToast;
  loadingFailed: ShowToast;
}

export interface ToastOperations {
  showSuccessToast: ShowToast;
  showErrorToast: ShowToast;
  showInfoToast: ShowToast;
  showMagicToast: ShowToast;
  showLoadingToast: (...toast: ToastArguments) => LoadingToastHandle;
  hideToast: () => void;
}

/** Tells an action from options: both may come second. */
export function resolveParams(second?: ToastAction | ToastOptions, third?: ToastOptions) {
  if (second && 'onPress' in second) return { action: second, resolvedOptions: third };
  return { action: undefined, resolvedOptions: third ?? (second as ToastOptions | undefined) };
}
