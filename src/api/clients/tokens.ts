import { AccessToken, type Account, type IdentityClient, LogoutMarker } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { IDENTITY_SERVICE_APPS } from '#core/settings';

interface Session {
  account?: Account;
  identityClient?: IdentityClient;
}

/** The token for the admin API of one shop. */
export async function getCoreAccessToken({
  account,
  identityClient,
  shopDomain,
  forceRefresh = false,
}: Session & { shopDomain?: string; forceRefresh?: boolean }) {
  if (!account || !identityClient || !shopDomain) {
    Observability.logger.warn({
      tags: ['getCoreAccessToken'],
      message: 'Attempting to retrieve bearer token without an account or shop domain',
    });
    return createEmptyAccessToken();
  }
  const { scopes, audienceId } = IDENTITY_SERVICE_APPS.vendrix;
  return identityClient.requestAccess(
    account,
    { scopes, audience: audienceId, destination: `https://${shopDomain}/admin` },
    forceRefresh,
  );
}

/** The token for the banking service, valid for all businesses of the user. */
export async function getBankingUserToken({ account, identityClient }: Session) {
  if (!account || !identityClient) {
    Observability.logger.warn({
      tags: ['getBankingUserToken'],
      message: 'Attempting to retrieve a banking user token without an account',
    });
    return createEmptyAccessToken();
  }
  const { scopes, audienceId } = IDENTITY_SERVICE_APPS['banking-mobile-ios'];
  return identityClient.requestAccess(account, { scopes, audience: audienceId });
}

/**
 * A placeholder while no user is signed in. It has expired, so the client tries to renew it before
 * it sends anything. After a logout that fails with the identity client's own error.
 */
export const createEmptyAccessToken = () =>
  new AccessToken(
    { accountUuid: '', accessToken: '', accessTokenExpirationDate: Date.now() - 10_000 },
    { audience: '', scopes: [] },
    new LogoutMarker(),
  );
