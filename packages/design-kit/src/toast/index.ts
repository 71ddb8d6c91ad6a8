import { ToastNativeModule } from '@ledgora/platform';
import { useShowNativeToast } from './ToastOverlay';
import { useShowReactToast } from './ToastProvider';

/** A host application with native screens draws toasts above those too. */
export const useShowToast = ToastNativeModule ? useShowNativeToast : useShowReactToast;

export { ToastOverlay, useToastModal, useToastOffset } from './ToastOverlay';
export { ToastProvider } from './ToastProvider';
export {
  type LoadingToastHandle,
  resolveParams,
  type ToastAction,
  type ToastArguments,
  type ToastOperations,
  type ToastOptions,
  type ToastType,
} from './toastTypes';
