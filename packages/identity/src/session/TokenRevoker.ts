import { ServerError, TokenExchangeError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { IdentityAccessToken } from '../tokens';
import type { ClientIdOptimizations } from './ClientIdOptimizations';
import type { IdempotencyTokenGenerator } from './idempotencyToken';
import type { OAuthTokenManager } from './TokenManager';

/** Ends a login at the identity service, even after the account was removed from this phone. */
export class TokenRevoker {
  constructor(
    private readonly network: IdentityNetworkWrapper,
    private readonly tokenManager: OAuthTokenManager,
    private readonly clientId: ClientIdOptimizations,
    private readonly idempotencyTokens: IdempotencyTokenGenerator,
  ) {}

  /** Rejects while the tokens are still valid. It may refresh the given token in place. */
  async revoke(
    token: IdentityAccessToken,
    {
      sendIdTokenHint = true,
      randomSecret,
    }: { sendIdTokenHint?: boolean; randomSecret?: string } = {},
  ): Promise<void> {
    const logout = () => this.network.logout(token, sendIdTokenHint);
    let answer = token.isExpired ? { ok: false, status: 401 } : await logout();
    // A login outlives its access tokens, so an expired one is refreshed. The new one may have expired, too: the
    // service repeats the answer to an earlier refresh with the same idempotency key.
    for (let renewals = 0; answer.status === 401 && renewals < 2; renewals++) {
      if (!(await this.renew(token, randomSecret))) return;
      answer = await logout();
    }
    if (!answer.ok) throw new ServerError(answer.status, 'Logout was refused');
  }

  /** Returns false if the login has already ended at the service. */
  private async renew(token: IdentityAccessToken, randomSecret?: string): Promise<boolean> {
    const idempotencyToken = await this.idempotencyTokens.forRefresh(token, randomSecret);
    try {
      await this.tokenManager.dangerouslyRefreshIdentityAccessTokens(
        this.clientId.getClientId(),
        token,
        idempotencyToken,
      );
      return true;
    } catch (error) {
      if (error instanceof TokenExchangeError && error.isAuthError) return false;
      throw error;
    }
  }
}
