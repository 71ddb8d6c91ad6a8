import { buildSettings } from '@ledgora/platform';

/** Opens internal screens, links and the debugger. */
export const IS_INTERNAL_BUILD = buildSettings.isInternal;
export const SIGNUP_API_PATH = '/services/signups/graphql';
export const DEVELOPMENT_CLIENT_NAME = 'banking-mobile-ios-development';
