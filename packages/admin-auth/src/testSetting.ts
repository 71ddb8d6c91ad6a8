import { IdentityClient, StorageType } from '@ledgora/identity';
import { createService, samplePassword } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { AdminAuth, type AdminAuthOptions } from './index';

/** A new phone on which this user can sign in, with its own servers. */
export function createAdminAuthSetting(email: string, options: Partial<AdminAuthOptions> = {}) {
  deviceSimulator.reset();
  const service = createService();
  deviceSimulator.network.connect(service.fetch);
  deviceSimulator.login.set({ email, password: samplePassword });
  const identityClient = new IdentityClient({
    identityUrl: 'https://identity.ledgora.localhost',
    identityOAuthConfig: {
      clientConfig: { clientId: '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713' },
      redirectUrl: 'com.vendrix.ledgora://auth/callback',
      scopes: ['openid', 'email'],
    },
    buildType: 'production',
    storageType: StorageType.InMemory,
  });
  const adminAuth = new AdminAuth(identityClient, {
    version: '2020-07',
    runOnDebugServer: false,
    destinationsUrl: 'https://destinations.ledgora.localhost/destinations/api/2020-07/graphql/',
    signUpUrl: 'https://signups.ledgora.localhost/services/signups/graphql',
    scopes: ['shop.admin.graphql'],
    retryConfig: { maxRetries: 1, baseDelayMs: 1, maxDelayMs: 2 },
    ...options,
  });
  return { service, identityClient, adminAuth };
}
