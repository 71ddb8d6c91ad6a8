import { buildSettings } from '@ledgora/platform';

const local = buildSettings.serviceEnvironment === 'local';

/** The banking service: GraphQL, the lowest version that it still serves, and links into the app. */
export const BANKING_SERVICE_HOST = local ? 'banking.ledgora.localhost' : 'banking.vendrix.com';

/** An API scope is an address below this one; nothing is ever fetched from there. */
export const API_SCOPE_PREFIX = 'https://api.vendrix.com/auth/';
const apiScopes = (...names: string[]) => names.map((name) => API_SCOPE_PREFIX + name);

export const ProdClientId = '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713';

/** What the identity service knows this app and its partners by, and what each may be asked for. */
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

/** Begins the access tokens of Vendrix's staff, which travel in a header of their own. */
export const ADMIN_ACCESS_TOKEN_PREFIX = 'ledgora_admin_';
