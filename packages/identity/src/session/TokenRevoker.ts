import { ServerError, TokenExchangeError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { PendingRefreshPersistency, RandomSecretPersistency } from '../storage';
import { IdentityAccessToken } from '../tokens';
import type { ClientIdOptimizations } from './ClientIdOptimizations';
import type { IdempotencyTokenGenerator } from './idempotencyToken';
import type { OAuthTokenManager } from './TokenManager';

/** A login of which only the refresh token is left. */
export const earlierLogin = (accountUuid: string, refreshToken: string) =>
  new IdentityAccessToken({
    accountUuid,
    idToken: '',
    refreshToken,
    accessToken: '',
    accessTokenExpirationDate: 0,
  });

/** Ends at the identity service what a login began there. This phone may have forgotten it by then. */
export class TokenRevoker {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly tokenManager: OAuthTokenManager,
    private readonly clientId: ClientIdOptimizations,
    private readonly idempotencyTokens: IdempotencyTokenGenerator,
    private readonly randomSecret: RandomSecretPersistency,
    private readonly pendingRefresh: PendingRefreshPersistency,
  ) {}

  /** Fails while the service still takes the tokens. It changes the one that it is given. */
  async revoke(
    token: IdentityAccessToken,
    { sendIdTokenHint = true, randomSecret }: { sendIdTokenHint?: boolean; randomSecret?: string },
  ): Promise<void> {
    if (token.isExpired) {
      const secret = randomSecret ?? (await this.randomSecret.getRandomSecret());
      const idempotencyToken = await this.pendingRefresh.nameRefresh(
        token,
        await this.idempotencyTokens.generate(token, secret),
      );
      try {
        await this.tokenManager.dangerouslyRefreshIdentityAccessTokens(
          this.clientId.getClientId(),
          token,
          idempotencyToken,
        );
      } catch (error) {
        if (error instanceof TokenExchangeError && error.isAuthError) return;
        throw error;
      }
    }
    const { status, ok } = await this.network.logout(token, sendIdTokenHint);
    // A token that the service no longer knows has ended too.
    if (!ok && status !== 401) throw new ServerError(status, 'Logout was refused');
  }
}
