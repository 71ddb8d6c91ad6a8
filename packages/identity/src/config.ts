import type { StorageType } from './account';
import type { RetryBackoffConfig } from './network/backoff';
import type { BiometricOptions } from './storage';

export interface IdentityConfig {
  /** The issuer's address. */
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
  /** Makes the protection of the accounts by the phone's sensor available. */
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
  /** Takes accounts over from the person's last phone. */
  blockStoreEnabledAndroid?: boolean;
  /** Where the logins of automated runs end. */
  testAccountConfig?: { redirectUrl: string };
}
