export {
  CheckDepositImagePreview,
  type CheckDepositImagePreviewProps,
  type CheckImage,
} from './CheckDepositImagePreview';
export { useCheckDepositAvailability } from './useCheckDepositAvailability';
