export { DialogCard } from './DialogCard';
export {
  type Dialog,
  DialogContext,
  DialogOverlay,
  DialogProvider,
  useShowDialog,
} from './DialogProvider';
export { useAsk } from './useAsk';
export { useDialog } from './useDialog';
