export { AdminAuth } from './AdminAuth';
export type { AdminAuthOptions } from './config';
export type { DestinationsEvent } from './DestinationsApi';
export {
  buildDebugBypassDestinationsResponse,
  type Destination,
  type DestinationsResult,
  type Organization,
  type PaginatedList,
} from './destinations';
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
