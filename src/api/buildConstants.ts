import { buildSettings } from '@ledgora/platform';
import { API_SCOPE_PREFIX } from '#identity/serviceSettings';

/** Opens internal screens, links and the debugger. */
export const IS_INTERNAL_BUILD = buildSettings.isInternal;
export const DESTINATIONS_API_VERSION = '2020-07';
export const DESTINATIONS_API_PATH = `/destinations/api/${DESTINATIONS_API_VERSION}/graphql/`;
export const SIGNUP_API_PATH = '/services/signups/graphql';
export const ADMIN_AUTH_SCOPES = [`${API_SCOPE_PREFIX}shop.admin.graphql`];
export const DEVELOPMENT_CLIENT_NAME = 'banking-mobile-ios-development';
