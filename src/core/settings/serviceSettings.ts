import { serviceHost } from '@ledgora/platform';
import { SIGNUP_API_PATH } from './buildConstants';

/** The banking service: GraphQL, the lowest version that it still serves, and links into the app. */
export const BANKING_SERVICE_HOST = serviceHost('banking');
/** The OAuth issuer, which also has the pages where users manage their identity. */
export const IDENTITY_SERVICE_HOST = serviceHost('identity');
export const ADMIN_WEB_HOST = serviceHost('admin');
/** Lists the stores that a user has access to. */
export const DESTINATIONS_HOST = serviceHost('destinations');
/** Creates new stores. */
export const ADMIN_AUTH_HOST = serviceHost('signups');
/** Publishes the key with which PINs are encrypted. */
export const CARD_ISSUER_HOST = serviceHost('issuer');
/** Shows whole card numbers, on a page of its own in a frame of the app. */
export const STRIPE_IFRAME_HOST = serviceHost('processor');
/**
 * The hosts from which the page with card numbers loads its scripts, and to which those send
 * requests.
 */
export const STRIPE_JS_ORIGIN = `https://${serviceHost('processor-js')}`;
export const STRIPE_NETWORK_ORIGIN = `https://${serviceHost('processor-network')}`;
/** The card processor's payment pages, to which a receipt may link. */
export const STRIPE_PAYMENTS_ORIGIN = `https://${serviceHost('payments')}`;
/** The card processor's domain, which includes its other hosts. */
export const STRIPE_DOMAIN = STRIPE_IFRAME_HOST;
/** Vendrix's public website. Its pages open outside the app. */
export const MARKETING_HOST = serviceHost('www');
export const SUPPORT_URL = `https://${serviceHost('help')}/`;
/** The list of libraries in the app, with their licences. */
export const OPEN_SOURCE_ATTRIBUTION_URL = `https://${serviceHost('docs')}/third-party-open-source-info/latest/Vendrix%20Ledgora%20for%20Android.html`;

export const OAUTH_CONFIG = Object.freeze({
  issuer: `https://${IDENTITY_SERVICE_HOST}`,
  /** The address with which the system browser returns to the app after the sign-in. */
  redirectUrl: 'com.vendrix.ledgora://auth/callback',
});

export const DESTINATIONS_API_VERSION = '2020-07';
export const DESTINATIONS_API_PATH = `/destinations/api/${DESTINATIONS_API_VERSION}/graphql/`;
export const getDestinationsUrl = () => `https://${DESTINATIONS_HOST}${DESTINATIONS_API_PATH}`;

export const getSignUpUrl = () => `https://${ADMIN_AUTH_HOST}${SIGNUP_API_PATH}`;

/** The prefix of API scopes. It only looks like an address: no request goes there. */
const API_SCOPE_PREFIX = 'https://api.vendrix.com/auth/';
const apiScopes = (...names: string[]) => names.map((name) => API_SCOPE_PREFIX + name);
/** The scopes of a store's admin API. */
export const ADMIN_AUTH_SCOPES = apiScopes('shop.admin.graphql');

export const ProdClientId = '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713';

/**
 * The ids of this app and its partners at the identity service, with the scopes that each may
 * request.
 */
export const IDENTITY_SERVICE_APPS = {
  'banking-mobile-ios': {
    audienceId: ProdClientId,
    scopes: [
      'email',
      'openid',
      'profile',
      ...apiScopes(
        'destinations.readonly',
        'shop.admin.graphql',
        'banking.manage',
        'banking.mobile.proxy',
        'notify-service.devices',
        'web.login.webview',
      ),
    ],
  },
  vendrix: {
    audienceId: '7ee65a63608843c577db8b23c4d7316ea0a01bd2f7594f8a9c06ea668c1b775c',
    scopes: apiScopes('shop.admin.graphql', 'banking.manage'),
  },
  'toravel-admin': {
    audienceId: 'b1d9e6f4-20a7-4c38-8e5b-93f7c2a01d46',
    scopes: apiScopes('web.login.webview'),
  },
};

/** The prefix of access tokens of Vendrix's staff, which are sent in a header of their own. */
export const ADMIN_ACCESS_TOKEN_PREFIX = 'ledgora_admin_';
