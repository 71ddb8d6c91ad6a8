export { CheckDepositImagePreview } from './CheckDepositImagePreview';
export { useCheckDepositAvailability } from './useCheckDepositAvailability';
