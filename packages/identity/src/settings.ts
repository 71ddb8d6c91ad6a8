import { buildSettings } from '@ledgora/platform';

const isLocal = buildSettings.serviceEnvironment === 'local';

/** The prefix of the identity service's access tokens. */
export const IDENTITY_ACCESS_TOKEN_PREFIX = 'ledgora_at_';

/** The header that lets automated logins through the identity service's protection. Only test builds have it. */
export const cloudflareBypassHeader = () => process.env.EXPO_PUBLIC_CLOUDFLARE_BYPASS_HEADER ?? '';

/** Keys with which staff get a token for a shop. Builds for merchants don't have them. */
export const impersonationApiKeys = () => ({
  publicAccessToken: process.env.EXPO_PUBLIC_IMPERSONATION_ACCESS_TOKEN ?? '',
  localPublicAccessToken: process.env.EXPO_PUBLIC_IMPERSONATION_LOCAL_ACCESS_TOKEN ?? '',
});

export const identityHosts = [
  'identity.vendrix.com',
  ...(isLocal ? ['identity.ledgora.localhost'] : []),
];
export const adminWebHosts = ['admin.vendrix.com', ...(isLocal ? ['admin.ledgora.localhost'] : [])];

export const SHOP_HOST_SUFFIX = 'vendrixshops.com';
/** The host suffixes of a developer's own shops: of their API, and of the shops themselves. */
export const LOCAL_DEV_API_HOST_POSTFIX = 'api.shops.ledgora.localhost';
export const LOCAL_DEV_MY_SHOP_HOST_POSTFIX = 'shops.ledgora.localhost';
