export { DialogCard } from './DialogCard';
export {
  type Dialog,
  type DialogAction,
  DialogContext,
  type DialogOperations,
  DialogOverlay,
  DialogProvider,
  useShowDialog,
} from './DialogProvider';
export { useAsk } from './useAsk';
export { useDialog } from './useDialog';
