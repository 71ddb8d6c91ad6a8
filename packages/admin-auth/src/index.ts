export { AdminAuth } from './AdminAuth';
export type { AdminAuthOptions } from './config';
export type { DestinationsEvent } from './DestinationsApi';
export type { Destination, DestinationsResult, Organization, PaginatedList } from './destinations';
export {
  getDestinationApiUrl,
  getDestinationResourceUrl,
  getDestinationResourceUrlFromShopDomain,
} from './urls';
