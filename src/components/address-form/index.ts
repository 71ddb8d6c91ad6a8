export * from './addressForm';
export { stateCodeOf, states } from './states';
export { addressFormStrings } from './strings';
export { useAddressForm } from './useAddressForm';
