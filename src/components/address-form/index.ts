export * from './addressForm';
export { states } from './states';
export { addressFormStrings } from './strings';
export { useAddressForm } from './useAddressForm';
