export { CheckDepositForm } from './CheckDepositForm';
export type { CapturedImage } from './checkDepositCaptureRoute';
export { MoveMoneyScanCheck } from './MoveMoneyScanCheck';
