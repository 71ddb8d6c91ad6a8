import { buildSettings } from '@ledgora/platform';

export {
  ADMIN_AUTH_SCOPES,
  DESTINATIONS_API_PATH,
  DESTINATIONS_API_VERSION,
} from '#identity/serviceSettings';

/** Opens internal screens, links and the debugger. */
export const IS_INTERNAL_BUILD = buildSettings.isInternal;
export const SIGNUP_API_PATH = '/services/signups/graphql';
export const DEVELOPMENT_CLIENT_NAME = 'banking-mobile-ios-development';
