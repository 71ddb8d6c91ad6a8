import type { Address, AddressInput } from '../api.generated';

export const toAddress = (address: AddressInput): Address => ({ address2: null, ...address });
