import type { TrackingProps } from '../tracking';

export type ToastType = 'success' | 'error' | 'info' | 'magic' | 'loading';

export interface ToastAction extends Pick<TrackingProps, 'trackingName'> {
  label: string;
  onPress: () => void;
}

export interface ToastOptions {
  /** In milliseconds, after the toast has finished moving. */
  hideDelay?: number;
}

export interface ToastQueueItem {
  type: ToastType;
  message: string;
  action?: ToastAction;
  options?: ToastOptions;
  /** Links a loading toast to its result. */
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

/** The second argument may be the action or the options. */
export function resolveParams(second?: ToastAction | ToastOptions, third?: ToastOptions) {
  if (second && 'onPress' in second) return { action: second, resolvedOptions: third };
  return { action: undefined, resolvedOptions: third ?? (second as ToastOptions | undefined) };
}
