export { isNetworkError, isPaymentRequiredError, isServerError } from './errors';
export * from './operations.generated';
