import { type IdentityClient, NetworkUtil } from '@ledgora/identity';
import type { AdminAuthOptions } from './config';

/** Requests with a person's token, which the identity client renews when it is refused. */
export const createNetwork = (identityClient: IdentityClient, options: AdminAuthOptions) =>
  new NetworkUtil(
    options.runOnDebugServer,
    identityClient.observabilityClient,
    (token) => identityClient.requestAccessAndUpdateToken(token),
    undefined,
    options.retryConfig,
  );
