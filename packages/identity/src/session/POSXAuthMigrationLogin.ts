import type { Account } from '../account';
import type { IdentityConfig } from '../config';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import { type AccountManagerImpl, issuedTokens } from './AccountManager';

/** Signs in with the token of an older point of sale. */
export class POSXAuthMigrationLogin {
  constructor(
    private readonly config: IdentityConfig,
    private readonly accountManager: AccountManagerImpl,
    private readonly network: IdentityNetworkWrapper,
    private readonly settings: SettingsPersistency,
  ) {}

  async exchangePOSXAuthTokenForIdentitySession(
    destination: string,
    audience: string,
    scopes: string[],
    legacyToken: string,
    deviceUUID: string,
    isSharedDevice: boolean,
  ): Promise<Account> {
    const clientId = await this.settings.getClientId();
    const answer = await this.network.exchangePOSXAuthToken({
      clientId,
      deviceUUID,
      audience,
      scopes,
      destination,
      legacyToken,
    });
    const tokens = issuedTokens(
      answer,
      answer.scope ? answer.scope.split(' ') : this.config.identityOAuthConfig.scopes,
    );
    return this.accountManager.fetchUserInfoAndPersistAccount(tokens, {
      identityBearerToken: tokens.accessToken,
      isSharedDevice,
    });
  }
}
