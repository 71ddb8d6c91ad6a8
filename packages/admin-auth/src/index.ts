export { AdminAuth } from './AdminAuth';
export type { AdminAuthOptions } from './config';
export type { DestinationsEvent } from './DestinationsApi';
export type { Destination, DestinationsResult, Organization, PaginatedList } from './destinations';
export type { CreateStoreResult, StoreCreationEvent } from './SignUpApi';
export {
  type CreateStoreInput,
  DUPLICATE_SIGNUP_UUID,
  DuplicateSignupUuidError,
} from './storeCreation';
export {
  getDestinationApiUrl,
  getDestinationResourceUrl,
  getDestinationResourceUrlFromShopDomain,
} from './urls';
