export { animations } from './animations';
export { FullWindowOverlay } from './FullWindowOverlay';
export { LoadingToast } from './LoadingToast';
export { Toast, type ToastAction } from './Toast';
export { TOAST_HORIZONTAL_INSET, ToastProvider, useShowToast } from './ToastProvider';
export type { Cover, ToastOperations, ToastOptions } from './toastQueue';
export { useTellResult } from './useTellResult';
export { useWhileLoading } from './useWhileLoading';
