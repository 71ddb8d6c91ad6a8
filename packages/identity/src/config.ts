import type { StorageType } from './account';
import type { RetryBackoffConfig } from './network/backoff';
import type { BiometricOptions } from './storage';

export interface IdentityConfig {
  /** The issuer's URL. */
  identityUrl: string;
  identityOAuthConfig: {
    /** A fixed id, or, in development, a name under which the app registers itself. */
    clientConfig: { clientId: string } | { clientName: string };
    redirectUrl: string;
    pinRedirectUrl?: string;
    scopes: string[];
  };
  buildType?: string;
  userAgent?: string;
  storageType?: StorageType;
  /** Lets users protect their accounts by fingerprint or face. */
  accountBiometricAuthenticationOptions?: BiometricOptions;
  runOnDebugServer?: boolean;
  chromeCustomTabAndroid?: boolean;
  sharedPrefsFallbackEnabled?: boolean;
  enableDeviceMigrationIos?: boolean;
  retryBackoffConfig?: Partial<RetryBackoffConfig>;
  kickoutDebounceTimeMs?: number;
  clockSkewFailsafeEnabled?: boolean;
  /** Lets Vendrix's staff act for a shop, in builds of their own. */
  impersonationSupported?: boolean;
  impersonationApiKeys?: { publicAccessToken: string; localPublicAccessToken: string };
  /** Restores the accounts of the user's previous phone. */
  blockStoreEnabledAndroid?: boolean;
  /** The redirect URL of logins in automated test runs. */
  testAccountConfig?: { redirectUrl: string };
}
